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

async function getNewPress(): Promise<PushMessage | undefined> {
  const message = await getInitialNotification(getMessaging());
  return message && isNewPress(message) ? message : undefined;
}

export const push: Push = {
  getToken: () => getToken(getMessaging()),
  subscribeToTopic: topic => subscribeToTopic(getMessaging(), topic),
  unsubscribeFromTopic: topic => unsubscribeFromTopic(getMessaging(), topic),
  // The first response may be an earlier press that `onOpened` has already reported. On Android, the press that opened
  // the window then comes second.
  getInitialMessage: async () => (await getNewPress()) ?? getNewPress(),
  onMessage: listener => onMessage(getMessaging(), listener),
  onOpened: listener =>
    onNotificationOpenedApp(getMessaging(), message => {
      if (isNewPress(message)) listener(message);
    }),
};
