/*
 * Checks where web pages open: in a sheet above the current screen when the Browser tab is
 * missing, and in that tab otherwise. The sheet shows the page in an iframe, which the tests read
 * through its content frame. Some steps bypass the screens and use the app's own store or
 * navigation, obtained through reach. The last test covers links into the app, which must close an
 * open sheet.
 */
import type { Page } from '@playwright/test';
import { ALICE, BOB } from '../sandbox/chains/worldMap.ts';
import { rememberSites } from './browserScreens.ts';
import { expect, test } from './fixtures.ts';
import { button, followLink, heading, home, shownPage, waitUntilStill } from './onScreen.ts';
import { reach } from './reach.ts';

test.use({ device: 'none' });

const sheet = (wallet: Page) => wallet.getByRole('dialog', { name: 'Web page' });

/** Checks that a web page covers the screen, and closes it. */
async function readAndClose(wallet: Page, title: string) {
  const page = sheet(wallet).locator('iframe').contentFrame();
  // The text may occur several times on a page, and a locator with several matches would fail
  // here, hence first().
  await expect(page.getByText(title).first()).toBeInViewport();
  await sheet(wallet).getByRole('button', { name: 'Close' }).click();
  // Without this wait, the next call could find the sheet that is still closing.
  await expect(sheet(wallet)).toBeHidden();
}

async function searchDiscovery(wallet: Page) {
  // Goes to the search by the name of its route, so it works with and without a Browser tab.
  const navigation = await reach(wallet, 'navigation');
  await navigation.evaluate(({ navigate }) => navigate('DiscoverySearchEngine', {}));
}

test('with a view-only account, web pages open above the current screen', async ({ wallet }) => {
  await home(wallet).waitFor();
  // Selects BOB as an account of type "address", for which the wallet can show balances but not
  // sign. The missing Browser tab below confirms that the switch has taken effect.
  await (await reach(wallet, 'store')).evaluate(
    ({ dispatch }, payload) => dispatch({ type: 'auth/setCurrentAccount', payload }),
    { address: BOB.toLowerCase(), type: 'address' },
  );
  await expect(wallet.getByRole('tab', { name: 'Browser' })).toHaveCount(0);
  await wallet.getByRole('button', { name: /^Keep your phrase offline/ }).click();
  await readAndClose(wallet, 'safety');

  await followLink(wallet, 'ravuvedazavar://notification_details/news-100');
  const link = wallet.getByRole('link', { name: 'our page' });
  // The link has to work by mouse and by keyboard alike.
  for (const follow of [() => link.click(), () => link.press('Enter')]) {
    await follow();
    await readAndClose(wallet, 'news');
  }
  await button(wallet, 'Read more').click();
  await readAndClose(wallet, 'news');
  await expect(home(wallet)).toBeInViewport();
});

test('without the Browser tab, a search result opens above the search and can connect to the wallet', async ({
  wallet,
  sandbox,
}) => {
  await sandbox.changeSettings({ flags: { disabled_tabs: ['Browser'] } });
  // The app has to start again to pick up the changed flag.
  await wallet.reload();
  await expect(wallet.getByRole('tab', { name: 'Browser' })).toHaveCount(0);
  await rememberSites(wallet, 1);
  await searchDiscovery(wallet);
  await button(wallet, 'Falcon').click();
  const page = sheet(wallet).locator('iframe').contentFrame();
  await waitUntilStill(page);
  await page.getByRole('button', { name: 'Connect' }).click();
  await button(wallet, 'Connect').click();
  await expect(page.getByText(ALICE)).toBeVisible();
  await sheet(wallet).getByRole('button', { name: 'Close' }).click();

  const search = wallet.getByRole('textbox', { name: 'Search' });
  // The first text finds a site by name, while the second goes through the search engine. Both
  // pages must open above the search, which stays usable for the next round.
  for (const [text, choice, title] of [
    ['birds', /^Field Birds/, 'Field Birds'],
    ['almanac', 'Search with Google', 'Field Almanac'],
  ] as const) {
    await search.fill(text);
    await wallet.getByRole('button', { name: choice }).click();
    await readAndClose(wallet, title);
  }
});

test('a site from the full lists of bookmarks and recents opens in the Browser tab', async ({
  wallet,
}) => {
  await rememberSites(wallet, 3);
  for (const [list, name] of [
    ['Bookmarks', 'Falcon'],
    ['Recents', 'Heron'],
  ] as const) {
    await searchDiscovery(wallet);
    const viewAll = button(wallet, `View all ${list}`);
    await viewAll.click();
    // Waits until the previous screen has gone: it has the same title and sites.
    await expect(viewAll).toBeHidden();
    // Takes the last match, in case an earlier screen still holds a button for the same site.
    await wallet
      .getByRole('button', { name: new RegExp(`^${name}`) })
      .last()
      .click();
    await expect(shownPage(wallet).getByRole('heading', { name })).toBeInViewport();
    // Leaves the Browser tab, so the second round doesn't start on the page just opened.
    await wallet.getByRole('tab', { name: 'Home' }).click();
  }
});

test('a link closes the open sheet and shows its screen', async ({ wallet }) => {
  await wallet.getByRole('button', { name: /^alice.kel/ }).click();
  const accounts = wallet.getByRole('dialog', { name: 'Your Wallets' });
  await expect(accounts).toBeVisible();
  await followLink(wallet, 'ravuvedazavar://settings');
  // A count of zero demands that the sheet is gone from the document, not merely hidden.
  await expect(accounts).toHaveCount(0);
  await expect(heading(wallet, 'Settings')).toBeInViewport();
});
