import { openInternalLink } from 'app/core/links/openLinks';
import { store } from 'app/core/store/access';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { changeAccount } from 'app/wallets/state/authSlice';
import { selectAccountById } from 'app/wallets/state/selectWallets';
import { NotificationType, type ParsedNotification } from '../rules/parseNotification';

/** Opens the screen that a pressed notification is about, and records that it was opened. */
export function handleParsedNotification(notification: ParsedNotification): void {
  followNotification(notification);
  trackOpenNotiEvent(notification);
}

function followNotification({ type, address, announcementId = '' }: ParsedNotification): void {
  switch (type) {
    case NotificationType.BALANCE_UPDATE:
      switchAccount(address);
      void openInternalLink('portfolio');
      break;
    case NotificationType.SPECIAL_OFFER:
      switchAccount(address);
      openDetails(announcementId);
      break;
    case NotificationType.NEWS:
    case NotificationType.REMINDER:
      if (announcementId) openDetails(announcementId);
  }
}

function openDetails(announcementId: string): void {
  void openInternalLink(`notification_details/${encodeURIComponent(announcementId)}`);
}

function switchAccount(address = ''): void {
  const account = selectAccountById(store.getState(), address);
  if (account) void store.dispatch(changeAccount(account));
}

function trackOpenNotiEvent(notification: ParsedNotification): void {
  try {
    trackClick(TrackingCategory.Notification, 'on lock screen', toOpenedProperties(notification));
  } catch (error) {
    Log.error('trackOpenNotiEvent', error);
  }
}

/** What analytics are told of a pressed notification. Throws on a time of publication that is none. */
function toOpenedProperties(notification: ParsedNotification) {
  const { id, type, url = '', announcementId, publishTime } = notification;
  return {
    noti_id: announcementId ?? id,
    cta_url: type === NotificationType.BALANCE_UPDATE ? 'ravuvedazavar://portfolio' : url,
    ...(publishTime !== undefined && {
      publish_time: new Date(publishTime * 1_000).toISOString(),
    }),
  };
}
