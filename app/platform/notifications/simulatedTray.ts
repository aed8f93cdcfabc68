import { showBanner } from '../browser/showBanner';
import { storage } from '../browser/storage';
import type { LocalNotification, NotificationPress, ShownNotification } from './types';

const LAUNCH_KEY = 'notifications:launch';
const PERMISSION_KEY = 'notifications:permission';

export const pressListeners = new Set<(press: NotificationPress) => void>();

let count = 0;

/** Simulates the system's notification tray, and the user's presses. */
export const simulatedTray = {
  /** The notifications that haven't been pressed yet, oldest first. */
  shown: [] as (ShownNotification & LocalNotification)[],
  press(id: string) {
    const notification = simulatedTray.shown.find(shown => shown.id === id);
    simulatedTray.shown = simulatedTray.shown.filter(shown => shown !== notification);
    if (!notification) return;
    for (const listener of [...pressListeners]) listener({ notification });
  },
  /** Makes the next start of the app look like a press on this notification. */
  launchWith: (notification: ShownNotification) =>
    storage.setItem(LAUNCH_KEY, JSON.stringify(notification)),
  /** Simulates the user's answer to the permission prompt. Browser tests may write the same value to the storage. */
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
