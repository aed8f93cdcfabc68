/*
 * Checks the browser's bookmarks and recent sites: their order, editing and removal, what a reload
 * keeps, and that each account has its own history. The tests fill the lists by opening sites one
 * at a time, go to the browser's home with `leavePage`, and compare what `sitesOf` finds there.
 * Both lists start with the newest entry, so the expected order is the reverse of the order of
 * opening until the user moves something.
 */
import type { Page } from '@playwright/test';
import { ALICE, BOB } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import {
  bookmarkPage,
  button,
  heading,
  home,
  openBrowser,
  openInTab,
  shownPage,
  siteUrl,
  tapTwice,
} from './onScreen.ts';
import { reach } from './reach.ts';

test.use({ device: 'none' });

const openSite = (wallet: Page, name: string) => openInTab(wallet, siteUrl(name));
const shownSite = (wallet: Page) => shownPage(wallet).getByRole('heading').first();

/** The sites that the browser's home shows under a title, in their order. */
const sitesOf = (wallet: Page, section: 'Bookmarks' | 'Recents') =>
  wallet
    .locator('*')
    .filter({ has: heading(wallet, section) })
    .last()
    .locator('xpath=..')
    .getByRole('button', { name: /^(Falcon|Heron|Wren)/ });

/** From a page to the browser's home. */
async function leavePage(wallet: Page) {
  // The button's name goes on with the number of tabs, so it is matched by its beginning.
  await wallet.getByRole('button', { name: /^Open tabs/ }).click();
  await button(wallet, 'New tab').click();
  // A new tab opens with the search in front, and cancelling that uncovers the browser's home.
  await button(wallet, 'Cancel').click();
  // Waits until the search has closed: it has lists with the same names.
  await expect(button(wallet, 'Cancel')).toBeHidden();
}

async function bookmark(wallet: Page, name: string) {
  await openSite(wallet, name.toLowerCase());
  // Without this wait, the menu could still act on the page that was shown before.
  await expect(shownSite(wallet)).toHaveText(name);
  await button(wallet, 'Page options').click();
  await bookmarkPage(wallet);
}

test('bookmarks can be reordered, removed and opened', async ({ wallet }) => {
  await home(wallet).waitFor();
  for (const name of ['Falcon', 'Heron', 'Wren']) await bookmark(wallet, name);
  await leavePage(wallet);
  await expect(sitesOf(wallet, 'Bookmarks')).toHaveText([/Wren/, /Heron/, /Falcon/]);

  await button(wallet, 'View all Bookmarks').click();
  await button(wallet, 'Edit').click();
  // Falcon goes to the top: Falcon, Wren, Heron. The arrow key then moves Wren below Heron, and
  // removing Heron leaves Falcon, Wren. The ten steps give the drag movements in between instead
  // of one jump.
  await button(wallet, 'Move Falcon').dragTo(button(wallet, 'Move Wren'), { steps: 10 });
  await button(wallet, 'Move Wren').press('ArrowDown');
  // The second tap comes when Heron may already be gone, and must not remove the row that took its
  // place.
  await tapTwice(button(wallet, 'Remove Heron'));
  await expect(wallet.getByText('Bookmark removed')).toBeVisible();
  await button(wallet, 'Done').click();
  await button(wallet, 'Back').click();
  await expect(sitesOf(wallet, 'Bookmarks')).toHaveText([/Falcon/, /Wren/]);

  await wallet.reload();
  await home(wallet).waitFor();
  await openBrowser(wallet);
  await expect(sitesOf(wallet, 'Bookmarks')).toHaveText([/Falcon/, /Wren/]);
  await button(wallet, 'View all Bookmarks').click();
  // The browser's home has a Falcon button too, so the click has to wait until the full list is
  // open.
  await button(wallet, 'Edit').waitFor();
  await wallet.getByRole('button', { name: /^Falcon/ }).click();
  await expect(shownSite(wallet)).toHaveText('Falcon');
});

test('the history is grouped by day, and clearing it affects only one account', async ({
  wallet,
}) => {
  await home(wallet).waitFor();
  for (const name of ['Falcon', 'Heron']) {
    await openSite(wallet, name.toLowerCase());
    // Waiting for each page fixes the order of the visits, on which the expected list depends.
    await expect(shownSite(wallet)).toHaveText(name);
  }
  await leavePage(wallet);
  await expect(sitesOf(wallet, 'Recents')).toHaveText([/Heron/, /Falcon/]);

  const store = await reach(wallet, 'store');
  const switchTo = (address: string) =>
    store.evaluate(
      ({ dispatch }, account) => {
        dispatch({ type: 'auth/setCurrentAccount', payload: account });
      },
      { address, type: 'seed_phrase' },
    );
  // Bob has visited nothing yet, so Alice's two sites must disappear from the list.
  await switchTo(BOB.toLowerCase());
  await expect(wallet.getByText('No recents. Start exploring now.')).toBeVisible();
  await openSite(wallet, 'wren');
  await expect(shownSite(wallet)).toHaveText('Wren');
  await leavePage(wallet);
  await expect(sitesOf(wallet, 'Recents')).toHaveText([/Wren/]);
  await button(wallet, 'View all Recents').click();
  await button(wallet, 'Clear all').click();
  await button(wallet, 'Sure').click();
  await expect(wallet.getByText('No recent yet')).toBeVisible();
  await expect(button(wallet, 'Clear all')).toBeHidden();
  await button(wallet, 'Back').click();

  // Bob's history has just been cleared, while Alice's must still have its entries under today's
  // heading.
  await switchTo(ALICE.toLowerCase());
  await button(wallet, 'View all Recents').click();
  await expect(heading(wallet, 'Today')).toBeVisible();
  await button(wallet, 'Clear all').click();
  // A cancelled clearing must leave both sites: the next lines still find Heron to remove and
  // Falcon to open.
  await button(wallet, 'Cancel').click();
  await button(wallet, 'Remove Heron').click();
  await expect(wallet.getByRole('button', { name: /^Heron/ })).toBeHidden();
  await wallet.getByRole('button', { name: /^Falcon/ }).click();
  await expect(shownSite(wallet)).toHaveText('Falcon');
});
