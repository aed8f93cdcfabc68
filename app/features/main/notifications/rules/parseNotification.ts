import type { NotificationPress } from 'app/platform/notifications/types';

export const NotificationType = {
  NEWS: 'news',
  SPECIAL_OFFER: 'special-offer',
  BALANCE_UPDATE: 'balance-update',
  REMINDER: 'reminder',
  UNKNOWN: 'unknown',
} as const;

export type NotificationType = (typeof NotificationType)[keyof typeof NotificationType];

/** The content of a notification, which decides what a press on it opens. */
export interface ParsedNotification {
  /** The ID of the push message, or of the notification if the app itself displayed it. Only analytics use it. */
  id?: string;
  type: NotificationType;
  address?: string;
  /** The landing page. Only analytics use it. */
  url?: string;
  /** The ID of the news item in the notification centre. */
  announcementId?: string;
  /** Seconds since the epoch. `NaN` if the message has an invalid time. */
  publishTime?: number;
}

const SPECIAL_OFFER_PREFIX = '[specialOffer]:';

export function parseNotificationData(
  data: Record<string, unknown> | undefined,
  id?: string,
): ParsedNotification {
  if (!data) return { id, type: NotificationType.UNKNOWN };
  const read = (key: string) => {
    const value = data[key];
    return typeof value === 'string' || typeof value === 'number' ? String(value) : undefined;
  };

  const address = read('address');
  const topic = read('topic') ?? '';
  if (address && !topic) return { type: NotificationType.BALANCE_UPDATE, address };
  if (!topic) return { id, type: NotificationType.UNKNOWN };

  const publishTime = read('publish_time');
  const announcement = {
    id,
    url: read('landing_page'),
    announcementId: read('announcement_id') ?? '',
    publishTime: publishTime ? Number(publishTime) : undefined,
  };
  return topic.startsWith(SPECIAL_OFFER_PREFIX)
    ? { ...announcement, type: NotificationType.SPECIAL_OFFER, address }
    : { ...announcement, type: NotificationType.NEWS };
}

export function parseEventDetail({ notification }: NotificationPress): ParsedNotification {
  return notification
    ? parseNotificationData(notification.data, notification.id)
    : { type: NotificationType.UNKNOWN };
}
