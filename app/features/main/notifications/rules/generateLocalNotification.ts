import appLabels from 'app/design-system/labels/appLabels';
import type { LocalNotification, NotificationChannel } from 'app/platform/notifications/types';
import type { PushMessage } from 'app/platform/push/types';

export const ANDROID_CHANNEL_ID = 'kestrel-wallet-default';

/** The only Android channel: all notifications use it. */
export const androidChannel: NotificationChannel = {
  id: ANDROID_CHANNEL_ID,
  name: appLabels.notifications.channel,
  hasBadge: false,
};

/** Converts a push message that arrives while the app is open. `undefined` if the message only carries data. */
export function generateLocalNotification(message: PushMessage): LocalNotification | undefined {
  if (!message.notification) return undefined;
  const { title, body } = message.notification;
  return {
    title,
    body,
    data: message.data,
    imageUrl: getImageUrl(message.data),
    channelId: ANDROID_CHANNEL_ID,
  };
}

function getImageUrl(data: PushMessage['data']): string | undefined {
  const options = data?.fcm_options;
  if (typeof options !== 'object' || options === null || !('image' in options)) return undefined;
  return typeof options.image === 'string' && options.image ? options.image : undefined;
}
