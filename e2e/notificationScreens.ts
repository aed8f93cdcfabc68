/*
 * Describes how to reach the screens that deal with notifications, as a list of names with a
 * device and a function that opens the screen. Each function starts with a locked wallet, builds
 * on the one for the screen before it, and ends by waiting for an element of its target, so that
 * the screen is there when the function returns.
 */
import type { Page } from '@playwright/test';
import { unlock } from './onScreen.ts';
import { press, type Screen } from './screenSteps.ts';

const openCentre = async (wallet: Page) => {
  await unlock(wallet);
  await wallet.getByRole('tab', { name: 'Notifications' }).click();
  await wallet.getByRole('heading', { name: 'Notification' }).waitFor();
  // Waits for an entry as well, since the heading alone doesn't show that the list has loaded.
  // Several entries may have this title, hence the first.
  await wallet
    .getByRole('button', { name: /^Seven birds/ })
    .first()
    .waitFor();
};

/**
 * Returns the opening function rather than running it, so that the list below can hold one for
 * each title.
 */
const openNews = (name: RegExp) => async (wallet: Page) => {
  await openCentre(wallet);
  await wallet.getByRole('button', { name }).first().click();
  await wallet.getByRole('button', { name: 'Read more' }).waitFor();
};

const openPreferences = async (wallet: Page) => {
  await unlock(wallet);
  await press(wallet, 'Settings');
  await press(wallet, /^Notification/);
  await wallet.getByRole('switch', { name: 'Special offers from dApps' }).waitFor();
};

const device = 'pin';

/** Screens of notifications and of their settings. */
export const notificationScreens: Screen[] = [
  { name: 'notifications', device, open: openCentre },
  { name: 'notification', device, open: openNews(/^Seven birds/) },
  { name: 'notification-all-elements', device, open: openNews(/^Keep your phrase/) },
  { name: 'notification-plain', device, open: openNews(/^The garden/) },
  { name: 'notification-preferences', device, open: openPreferences },
  {
    name: 'transaction-updates',
    device,
    async open(wallet) {
      await openPreferences(wallet);
      await press(wallet, /^Transaction updates/);
      await wallet.getByRole('switch', { name: 'Receive Updates' }).waitFor();
    },
  },
];
