import {
  getInitialNotification,
  getMessaging,
  getToken,
  onMessage,
  onNotificationOpenedApp,
  subscribeToTopic,
  unsubscribeFromTopic,
} from '@react-native-firebase/messaging';
import type { Push } from './types';

let isLaunchTold = false;

export const push: Push = {
  getToken: () => getToken(getMessaging()),
  subscribeToTopic: topic => subscribeToTopic(getMessaging(), topic),
  unsubscribeFromTopic: topic => unsubscribeFromTopic(getMessaging(), topic),
  async getInitialMessage() {
    // Later the iPhone's answer is the last message pressed, which was told already.
    if (isLaunchTold) return undefined;
    isLaunchTold = true;
    return (await getInitialNotification(getMessaging())) ?? undefined;
  },
  onMessage: listener => onMessage(getMessaging(), listener),
  onOpened: listener => onNotificationOpenedApp(getMessaging(), listener),
};
