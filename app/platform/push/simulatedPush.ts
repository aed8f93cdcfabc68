import { showBanner } from '../browser/showBanner';
import { storage } from '../browser/storage';
import type { PushMessage } from './types';

type Moment = 'message' | 'opened';
type Listener = (message: PushMessage) => void;

const LAUNCH_KEY = 'push:launch-message';
const listeners: Record<Moment, Set<Listener>> = { message: new Set(), opened: new Set() };

function tell(moment: Moment, message: PushMessage) {
  for (const listener of [...listeners[moment]]) listener(message);
}

/** Simulates the push service, and the user's presses. */
export const simulatedPush = {
  /** The topics to which this install is subscribed. */
  topics: new Set<string>(),
  deliver(message: PushMessage) {
    const isInForeground = typeof document === 'undefined' || !document.hidden;
    if (isInForeground) tell('message', message);
    // In the background, the system shows the message.
    else if (message.notification) {
      showBanner({ ...message.notification, onPress: () => simulatedPush.open(message) });
    }
  },
  /** Simulates a press that brings the app back from the background. */
  open: (message: PushMessage) => tell('opened', message),
  /** Makes the next start of the app look like a press on this message. */
  launchWith: (message: PushMessage) => storage.setItem(LAUNCH_KEY, JSON.stringify(message)),
};

// Simulates a push message. Run this in the page's console or in a browser test:
// dispatchEvent(new CustomEvent('pushmessage', { detail: { notification: { title: 'News' }, data: {} } }))
if (typeof document !== 'undefined') {
  window.addEventListener('pushmessage', event =>
    simulatedPush.deliver((event as CustomEvent<PushMessage>).detail),
  );
}

export function listenToPush(moment: Moment, listener: Listener): () => void {
  listeners[moment].add(listener);
  return () => void listeners[moment].delete(listener);
}

export function takeLaunchMessage(): PushMessage | undefined {
  const text = storage.getItem(LAUNCH_KEY);
  storage.removeItem(LAUNCH_KEY);
  return text === null ? undefined : JSON.parse(text);
}
