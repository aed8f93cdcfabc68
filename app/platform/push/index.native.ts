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

let isLaunchTold = false;

let lastId: string | undefined;
/**
 * Whether this message is reported for the first time. The press that starts the app is also sent as an event, as soon
 * as there is a listener.
 */
function isFirstTold({ messageId }: PushMessage): boolean {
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
    if (isLaunchTold) return undefined;
    isLaunchTold = true;
    const message = await getInitialNotification(getMessaging());
    return message && isFirstTold(message) ? message : undefined;
  },
  onMessage: listener => onMessage(getMessaging(), listener),
  onOpened: listener =>
    onNotificationOpenedApp(getMessaging(), message => {
      if (isFirstTold(message)) listener(message);
    }),
};
