import type { Page } from '@playwright/test';
import { home, openInTab } from './onScreen.ts';
import { reach } from './reach.ts';
import type { Screen } from './screenSteps.ts';

/** Opens sites of the sandbox as a link does, one after the other. */
export const openSites =
  (...names: string[]) =>
  async (wallet: Page) => {
    await home(wallet).waitFor();
    for (const name of names) {
      await openInTab(wallet, `http://${name}.localhost:8082/`);
      await wallet.waitForTimeout(2000);
    }
  };

export const openBrowser = (wallet: Page) => wallet.getByRole('tab', { name: 'Browser' }).click();

/** Nobody can open such an address, but an older version may have stored it. */
async function openBadAddress(wallet: Page) {
  await home(wallet).waitFor();
  const store = await reach(wallet, 'store');
  await store.evaluate(({ dispatch }) => {
    const tab = { tabId: 'old', createdAt: 1, initialUri: 'file:///etc/hosts' };
    dispatch({ type: 'browser/createTab', payload: tab });
    dispatch({ type: 'browser/setActiveTab', payload: 'old' });
  });
  await openBrowser(wallet);
  await wallet.waitForTimeout(500);
}

/** The Browser tab, with pages and without. Chromium never calls a page idle that it doesn't draw. */
export const browserScreens: Screen[] = [
  {
    name: 'browser-empty',
    device: 'none',
    async open(wallet) {
      await home(wallet).waitFor();
      await openBrowser(wallet);
      await wallet.waitForTimeout(500);
    },
  },
  { name: 'browser-page', device: 'none', open: openSites('falcon') },
  {
    name: 'browser-connect',
    device: 'none',
    isLoading: true,
    async open(wallet) {
      await openSites('falcon')(wallet);
      await wallet
        .locator('iframe')
        .contentFrame()
        .getByRole('button', { name: 'Connect' })
        .click();
      await wallet.getByRole('button', { name: 'Connect' }).click({ trial: true });
      await wallet.waitForTimeout(1000);
    },
  },
  {
    name: 'browser-pages',
    device: 'none',
    isLoading: true,
    async open(wallet) {
      await openSites('falcon', 'drainer', 'heron')(wallet);
      await openBrowser(wallet);
      await wallet.getByRole('heading', { name: 'Open pages' }).waitFor();
    },
  },
  { name: 'browser-restricted', device: 'none', isLoading: true, open: openSites('forbidden') },
  {
    name: 'browser-blocked',
    device: 'none',
    isLoading: true,
    async open(wallet) {
      await openSites('bridge')(wallet);
      await wallet.getByRole('button', { name: 'Gotcha' }).click({ trial: true });
    },
  },
  { name: 'browser-error', device: 'none', open: openBadAddress },
];
