import { showBanner } from '../browser/showBanner';
import { storage } from '../browser/storage';
import type { LocalNotification, NotificationPress, ShownNotification } from './types';

const LAUNCH_KEY = 'notifications:launch';
const PERMISSION_KEY = 'notifications:permission';

export const pressListeners = new Set<(press: NotificationPress) => void>();

let count = 0;

/** Plays the system that shows the app's notifications, and the person who presses them. */
export const simulatedTray = {
  /** Oldest first, until they are pressed. */
  shown: [] as (ShownNotification & LocalNotification)[],
  press(id: string) {
    const notification = simulatedTray.shown.find(shown => shown.id === id);
    simulatedTray.shown = simulatedTray.shown.filter(shown => shown !== notification);
    if (!notification) return;
    for (const listener of [...pressListeners]) listener({ notification });
  },
  /** The next start of the app comes from a press on the notification. */
  launchWith: (notification: ShownNotification) =>
    storage.setItem(LAUNCH_KEY, JSON.stringify(notification)),
  /** A browser test may write the same word into the storage. */
  setPermission: (answer: 'granted' | 'denied') => storage.setItem(PERMISSION_KEY, answer),
  isAllowed: () => storage.getItem(PERMISSION_KEY) !== 'denied',
};

export function addToTray(notification: LocalNotification): void {
  count += 1;
  const id = `notification-${count}`;
  simulatedTray.shown.push({ ...notification, id });
  showBanner({ ...notification, onPress: () => simulatedTray.press(id) });
}

export function takeLaunchNotification(): ShownNotification | undefined {
  const text = storage.getItem(LAUNCH_KEY);
  storage.removeItem(LAUNCH_KEY);
  return text === null ? undefined : JSON.parse(text);
}
