import { device } from 'app/platform/device';
import { listenToPush, simulatedPush, takeLaunchMessage } from './simulatedPush';
import type { Push } from './types';

export const push: Push = {
  getToken: async () => `browser-${device.getUniqueId()}`,
  async subscribeToTopic(topic) {
    simulatedPush.topics.add(topic);
  },
  async unsubscribeFromTopic(topic) {
    simulatedPush.topics.delete(topic);
  },
  getInitialMessage: async () => takeLaunchMessage(),
  onMessage: listener => listenToPush('message', listener),
  onOpened: listener => listenToPush('opened', listener),
};
