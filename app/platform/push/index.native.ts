import {
  getInitialNotification,
  getMessaging,
  getToken,
  onMessage,
  onNotificationOpenedApp,
  subscribeToTopic,
  unsubscribeFromTopic,
} from '@react-native-firebase/messaging';
import type { Push, PushMessage } from './types';

let isLaunchReported = false;

let lastId: string | undefined;
/**
 * Whether this message is reported for the first time. The press that starts the app is also sent as an event, as soon
 * as there is a listener.
 */
function isNewPress({ messageId }: PushMessage): boolean {
  const isKnown = messageId !== undefined && messageId === lastId;
  lastId = messageId;
  return !isKnown;
}

export const push: Push = {
  getToken: () => getToken(getMessaging()),
  subscribeToTopic: topic => subscribeToTopic(getMessaging(), topic),
  unsubscribeFromTopic: topic => unsubscribeFromTopic(getMessaging(), topic),
  async getInitialMessage() {
    // After the first call, iOS returns the last message that was pressed. `onOpened` has already reported it.
    if (isLaunchReported) return undefined;
    isLaunchReported = true;
    const message = await getInitialNotification(getMessaging());
    return message && isNewPress(message) ? message : undefined;
  },
  onMessage: listener => onMessage(getMessaging(), listener),
  onOpened: listener =>
    onNotificationOpenedApp(getMessaging(), message => {
      if (isNewPress(message)) listener(message);
    }),
};
