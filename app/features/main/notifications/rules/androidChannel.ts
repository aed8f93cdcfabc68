import type { NotificationChannel } from 'app/platform/notifications/types';

export const ANDROID_CHANNEL_ID = 'kestrel-wallet-default';

/** The one channel of everything that the wallet shows. */
export const androidChannel: NotificationChannel = {
  id: ANDROID_CHANNEL_ID,
  name: 'Default Channel',
  hasBadge: false,
};
