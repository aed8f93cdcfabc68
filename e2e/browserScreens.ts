/*
 * Brings the wallet's browser into many different states and lists them as named screens, each
 * with a function that leads there from a newly opened wallet. Sites are opened as a user would
 * open them, while bookmarks, history and unusual tabs are written straight into the store, once
 * the wallet's home has appeared. `openSites` and `rememberSites` also serve the tests of the
 * tabs. Some screens end with a trial click, which waits until a button could be pressed but
 * leaves its dialog open.
 */
import { expect, type Page } from '@playwright/test';
import { ALICE } from '../sandbox/chains/worldMap.ts';
import { addressBar, home, openBrowser, openInTab, siteUrl } from './onScreen.ts';
import { reach } from './reach.ts';
import { press, type Screen } from './screenSteps.ts';

/** Opens sites of the sandbox by links to the app, one after another. */
export const openSites =
  (...names: string[]) =>
  async (wallet: Page) => {
    await home(wallet).waitFor();
    for (const name of names) {
      await openInTab(wallet, siteUrl(name));
      // Waits for each site: a newer link would replace this one while the browser is still opening.
      await expect(addressBar(wallet)).toHaveValue(siteUrl(name));
      // The address is shown before the page needs to have loaded, so each site gets two more
      // seconds. Three sites therefore take at least six.
      await wallet.waitForTimeout(2000);
    }
  };

/** Shows a tab with a `file:` URL. Users can't open one, but an older version may have stored it. */
async function openBadAddress(wallet: Page) {
  await home(wallet).waitFor();
  const store = await reach(wallet, 'store');
  await store.evaluate(({ dispatch }) => {
    const tab = { tabId: 'old', createdAt: 1, initialUri: 'file:///etc/hosts' };
    dispatch({ type: 'browser/createTab', payload: tab });
    // Has to follow `createTab`, since it refers to the new tab by its id.
    dispatch({ type: 'browser/setActiveTab', payload: 'old' });
  });
  await openBrowser(wallet);
}

/** Fills an account's bookmarks and its history, as months of use do. */
export async function rememberSites(wallet: Page, count = 12) {
  await home(wallet).waitFor();
  const store = await reach(wallet, 'store');
  await store.evaluate(
    ({ dispatch }, { account, sites }) => {
      // This function runs inside the page and can't see the constants of this module, so the
      // account and the sites are passed in as data.
      for (const [index, data] of sites.entries()) {
        // Puts five hours between visits. With 12 sites, the first was visited 12 × 5 = 60 hours
        // ago and the last 5 hours ago, so the history covers several days.
        const now = Date.now() - (sites.length - index) * 5 * 3_600_000;
        const visit = { ...data, latestVisitTime: now };
        dispatch({ type: 'browser/addBookmark', payload: { account, data }, meta: { now } });
        dispatch({
          type: 'browser/upsertAccountHistory',
          payload: { account, data: visit },
          meta: { now },
        });
      }
    },
    {
      account: ALICE.toLowerCase(),
      sites: Array.from({ length: count }, (_, index) => {
        // Beyond the eight names of `SITES`, a name is made from the index: the ninth site is
        // Site8.
        const name = SITES[index] ?? `Site${index}`;
        const url = siteUrl(name.toLowerCase());
        // The URL also serves as the id, which differs from site to site because the names do.
        return { id: url, url, name };
      }),
    },
  );
}

/**
 * Returns the function that opens the screen, so two screens can share it and differ only in the
 * page of the sheet.
 */
const openTabSheet = (page: string) => async (wallet: Page) => {
  await rememberSites(wallet);
  // One has a title of a thousand letters, the other no icon.
  await openSites('society', 'plain')(wallet);
  await press(wallet, /Open tabs/);
  await wallet.getByRole('dialog').getByRole('tab', { name: page }).click();
};

/**
 * The order counts: a call for 3 sites takes Falcon, Heron and Wren, and the usual 12 take all
 * eight and add Site8 to Site11.
 */
const SITES = ['Falcon', 'Heron', 'Wren', 'Swift', 'Dipper', 'Crane', 'Plover', 'Osprey'];

/** The Browser tab, with pages and without. */
export const browserScreens: Screen[] = [
  {
    name: 'browser-empty',
    device: 'none',
    async open(wallet) {
      await home(wallet).waitFor();
      await openBrowser(wallet);
    },
  },
  { name: 'browser-page', device: 'none', open: openSites('falcon') },
  {
    name: 'browser-connect',
    device: 'none',
    async open(wallet) {
      await openSites('falcon')(wallet);
      await wallet
        .locator('iframe')
        .contentFrame()
        .getByRole('button', { name: 'Connect' })
        .click();
      // Finds the wallet's own button and not the site's, as a page's locators don't look into
      // frames. The request stays unanswered.
      await wallet.getByRole('button', { name: 'Connect' }).click({ trial: true });
    },
  },
  {
    name: 'browser-pages',
    device: 'none',
    async open(wallet) {
      await home(wallet).waitFor();
      const store = await reach(wallet, 'store');
      await store.evaluate(({ dispatch }) => {
        // A tab with a title but no address or screenshot, to be seen among the cards of loaded
        // sites.
        const payload = { tabId: 'old', createdAt: 1, title: 'Not loaded yet' };
        dispatch({ type: 'browser/createTab', payload });
      });
      await openSites('falcon', 'drainer', 'heron')(wallet);
      await press(wallet, /Open tabs/);
    },
  },
  { name: 'browser-tab-recents', device: 'none', open: openTabSheet('Recents') },
  {
    name: 'browser-tab-bookmarks',
    device: 'none',
    open: openTabSheet('Bookmarks'),
  },
  { name: 'browser-restricted', device: 'none', open: openSites('forbidden') },
  {
    name: 'browser-blocked',
    device: 'none',
    async open(wallet) {
      await openSites('bridge')(wallet);
      // Waits until the notice can be answered, but doesn't dismiss it.
      await wallet.getByRole('button', { name: 'Gotcha' }).click({ trial: true });
    },
  },
  { name: 'browser-error', device: 'none', open: openBadAddress },
  {
    name: 'browser-home',
    device: 'none',
    async open(wallet) {
      await rememberSites(wallet);
      await openBrowser(wallet);
    },
  },
  {
    name: 'browser-suggestions',
    device: 'none',
    async open(wallet) {
      // Three remembered sites are enough here, as the typed word is what brings up the
      // suggestions.
      await rememberSites(wallet, 3);
      await openBrowser(wallet);
      await addressBar(wallet).fill('garden');
      // The suggestions appear some time after the typing, so their heading marks the end. `exact`
      // rules out longer headings that contain the word.
      await wallet.getByRole('heading', { name: 'dapps', exact: true }).waitFor();
    },
  },
  {
    name: 'browser-menu',
    device: 'none',
    async open(wallet) {
      await openSites('falcon')(wallet);
      await wallet.getByRole('button', { name: 'Page options' }).click();
    },
  },
  {
    name: 'browser-connection',
    device: 'none',
    async open(wallet) {
      await openSites('falcon')(wallet);
      await wallet.getByRole('button', { name: 'Connection Management' }).click();
    },
  },
  {
    name: 'browser-permissions',
    device: 'none',
    async open(wallet) {
      await openSites('falcon')(wallet);
      const page = wallet.locator('iframe').contentFrame();
      // The site's button makes the request and the wallet's button of the same name grants it.
      // Without a granted connection there would be no entry for Falcon to open.
      await page.getByRole('button', { name: 'Connect' }).click();
      await press(wallet, 'Connect');
      await press(wallet, 'Connection Management');
      await press(wallet, 'Falcon');
    },
  },
  {
    name: 'browser-search',
    device: 'none',
    async open(wallet) {
      await home(wallet).waitFor();
      const navigation = await reach(wallet, 'navigation');
      // Goes to the search by its route's name, without passing through the Browser tab.
      await navigation.evaluate(({ navigate }) => navigate('DiscoverySearchEngine', {}));
      await wallet.getByRole('textbox', { name: 'Search' }).fill('bird');
      await wallet.getByRole('heading', { name: 'collections' }).waitFor();
    },
  },
  {
    name: 'browser-recents',
    device: 'none',
    async open(wallet) {
      await rememberSites(wallet);
      await openBrowser(wallet);
      await wallet.getByRole('button', { name: 'View all Recents' }).click();
    },
  },
  {
    name: 'browser-bookmarks',
    device: 'none',
    async open(wallet) {
      await rememberSites(wallet);
      await openBrowser(wallet);
      await wallet.getByRole('button', { name: 'View all Bookmarks' }).click();
      // Leaves the list in its editing state, in which bookmarks can be moved and removed.
      await wallet.getByRole('button', { name: 'Edit' }).click();
    },
  },
];
