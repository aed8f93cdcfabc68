import { NotificationType, type ParsedNotification } from './parseNotification';

/** What analytics are told of a pressed notification. Throws on a time of publication that is none. */
export function toOpenedProperties(notification: ParsedNotification) {
  const { id, type, url = '', announcementId, publishTime } = notification;
  return {
    noti_id: announcementId ?? id,
    cta_url: type === NotificationType.BALANCE_UPDATE ? 'ravuvedazavar://portfolio' : url,
    ...(publishTime !== undefined && {
      publish_time: new Date(publishTime * 1_000).toISOString(),
    }),
  };
}
