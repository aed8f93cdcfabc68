import { addToTray, pressListeners, simulatedTray, takeLaunchNotification } from './simulatedTray';
import type { NotificationChannel, Notifications } from './types';

const channels = new Map<string, NotificationChannel>();

export const notifications: Notifications = {
  requestPermission: async () => simulatedTray.isAllowed(),
  getChannel: async id => channels.get(id),
  async createChannel(channel) {
    channels.set(channel.id, channel);
  },
  async deleteChannel(id) {
    channels.delete(id);
  },
  display: async notification => addToTray(notification),
  getInitialNotification: async () => takeLaunchNotification(),
  onPress(listener) {
    pressListeners.add(listener);
    return () => void pressListeners.delete(listener);
  },
};
