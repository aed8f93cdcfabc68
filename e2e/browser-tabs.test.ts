/*
 * Checks the browser's tabs and the sheet that lists them next to recent sites and bookmarks. The
 * tests open tabs with `openSites` or create them in the store, raise the sheet with `openSheet`,
 * act on its cards, and then read the heading of the shown page to learn which tab is in front.
 * Cards are listed from the newest tab to the oldest, so `first()` and `last()` depend on the
 * order of opening. Swipes are sent through the browser's debugging protocol, which Playwright
 * offers only for Chromium.
 */
import type { Page } from '@playwright/test';
import { openSites, rememberSites } from './browserScreens.ts';
import { expect, test } from './fixtures.ts';
import {
  addressBar,
  button,
  home,
  openBrowser,
  shownPage,
  siteUrl,
  tapTwice,
  waitUntilStill,
} from './onScreen.ts';
import { reach } from './reach.ts';

test.use({ device: 'none' });

const sheet = (wallet: Page) => wallet.getByRole('dialog', { name: 'Tabs, Recents, Bookmarks' });
const shownSite = (wallet: Page) => shownPage(wallet).getByRole('heading').first();

/**
 * The number is part of the button's name, so this also checks how many tabs are open: with
 * another number, the click finds no button and times out.
 */
async function openSheet(wallet: Page, tabs: number) {
  await button(wallet, `Open tabs: ${tabs}`).click();
  // Waits until the sheet has slid in.
  await button(wallet, 'Done').click({ trial: true });
}

/** Moves a finger from the middle of the screen's right half. */
async function drag(wallet: Page, { x = 0, y = 0 }) {
  const browser = await wallet.context().newCDPSession(wallet);
  // The cast is needed because `type` is a plain string here, while the protocol's types expect
  // one of a few fixed names.
  const touch = (type: string, points: { x: number; y: number }[]) =>
    browser.send('Input.dispatchTouchEvent', { type, touchPoints: points } as never);
  await touch('touchStart', [{ x: 300, y: 300 }]);
  // Twelve small moves make a swipe instead of a jump. For x = -240, the finger goes from 300 to
  // 280 first, and ends at 60.
  for (let step = 1; step <= 12; step += 1) {
    await touch('touchMove', [{ x: 300 + (x * step) / 12, y: 300 + (y * step) / 12 }]);
  }
  // The protocol wants an empty list of points when the last finger is lifted.
  await touch('touchEnd', []);
  await browser.detach();
}

test('the tab sheet shows screenshots of open tabs, switches to them and closes them', async ({
  wallet,
}) => {
  await openSites('falcon', 'heron', 'wren')(wallet);
  await openSheet(wallet, 3);
  // The names are matched from their start, which leaves out buttons such as `Close Wren`. The
  // locator is evaluated at each use, so it also serves after the reload.
  const cards = sheet(wallet).getByRole('button', { name: /^(Falcon|Heron|Wren)/ });
  await expect(cards).toHaveText([/Wren/, /Heron/, /Falcon/]);
  await expect(cards.first().locator('img')).toBeVisible();

  await wallet.reload();
  await home(wallet).waitFor();
  await openBrowser(wallet);
  await openSheet(wallet, 3);
  await expect(cards).toHaveText([/Wren/, /Heron/, /Falcon/]);
  // The list of tabs outlives the reload, but the screenshots don't.
  await expect(cards.locator('img')).toHaveCount(0);
  // The last card is Falcon's, the tab that was opened first.
  await sheet(wallet).getByRole('button', { name: 'Bookmark' }).last().click();
  await expect(wallet.getByText('Bookmark added')).toBeVisible();
  await cards.last().click();
  await expect(sheet(wallet)).toBeHidden();
  await expect(shownSite(wallet)).toHaveText('Falcon');

  await openSheet(wallet, 3);
  // By the second click, the next card has moved to the same place.
  await tapTwice(button(wallet, 'Close Wren'));
  // Heron is still here, so the second tap has not closed it.
  await expect(cards).toHaveText([/Heron/, /Falcon/]);
  await button(wallet, 'Close all').click();
  await button(wallet, 'Cancel').click();
  await expect(cards).toHaveCount(2);
  await button(wallet, 'Close all').click();
  await button(wallet, 'Sure').click();
  await expect(sheet(wallet).getByText('No open tabs')).toBeVisible();
  await expect(button(wallet, 'Close all')).toBeDisabled();

  await button(wallet, 'Done').click();
  await expect(sheet(wallet)).toBeHidden();
  await button(wallet, 'New tab').click();
  await expect(addressBar(wallet)).toBeFocused();
});

test('a new tab focuses the address bar, and the page that was open stays open', async ({
  wallet,
}) => {
  await openSites('falcon')(wallet);
  await openSheet(wallet, 1);
  // One step back leads to the wallet's home and takes the open sheet away too.
  await wallet.goBack();
  await expect(home(wallet)).toBeVisible();
  await expect(sheet(wallet)).toBeHidden();

  await openBrowser(wallet);
  await openSheet(wallet, 1);
  await sheet(wallet).getByRole('button', { name: 'New tab' }).click();
  await expect(sheet(wallet)).toBeHidden();
  await expect(addressBar(wallet)).toBeFocused();
  await expect(addressBar(wallet)).toHaveValue('');
  // Typed with the keyboard and not filled into a field, so the text arrives only if the address
  // bar really has the focus.
  await wallet.keyboard.type(siteUrl('heron'));
  await wallet.keyboard.press('Enter');
  await expect(shownSite(wallet)).toHaveText('Heron');
  // Two tabs, so Heron has not replaced Falcon.
  await expect(button(wallet, 'Open tabs: 2')).toBeVisible();
});

test("a web page doesn't navigate back when the user leaves the Browser tab and returns", async ({
  wallet,
}) => {
  await openSites('falcon')(wallet);
  await waitUntilStill(shownPage(wallet));
  await shownPage(wallet).getByRole('link', { name: 'Second page' }).click();
  await expect(shownSite(wallet)).toHaveText('Second page');
  await wallet.getByRole('tab', { name: 'Home' }).click();
  // The wallet must not change tabs by a step back in the browser's history: that could take the web page back instead.
  await expect(wallet).toHaveURL(/portfolio$/);
  await openBrowser(wallet);
  await expect(shownSite(wallet)).toHaveText('Second page');
});

test.describe('by touch', () => {
  test.use({ hasTouch: true });

  test('a bookmarked or recent site opens in the tab that already shows it', async ({ wallet }) => {
    // Finds the sheet's selected page at the moment of each check, so it can be defined before the
    // sheet is open.
    const page = sheet(wallet).getByRole('tab', { selected: true });
    await openSites('falcon', 'heron')(wallet);
    await openSheet(wallet, 2);
    await sheet(wallet).getByRole('button', { name: 'Bookmark' }).last().click();
    // A swipe to the left, slightly slanted as a real one would be, leads from the tabs to
    // Recents. The same swipe from there leads to Bookmarks.
    await drag(wallet, { x: -240, y: 12 });
    await expect(page).toHaveAccessibleName('Recents');
    // The pattern asks for a name that ends in `M`, which a name that ends in the host, as the
    // tab's card has, doesn't match.
    await sheet(wallet)
      .getByRole('button', { name: /^Falcon.*localhost.*M$/ })
      .click();
    await expect(shownSite(wallet)).toHaveText('Falcon');

    await openSheet(wallet, 2);
    await button(wallet, 'Clear all').click();
    await button(wallet, 'Sure').click();
    await expect(sheet(wallet).getByText('No recent yet')).toBeVisible();
    await drag(wallet, { x: -240, y: -12 });
    await expect(page).toHaveAccessibleName('Bookmarks');
    // Almost straight down, from 300 to 800, which closes the sheet instead of changing its page.
    await drag(wallet, { x: 4, y: 500 });
    await expect(sheet(wallet)).toBeHidden();
    await openSheet(wallet, 2);
    await sheet(wallet)
      .getByRole('button', { name: /^Falcon.*localhost$/ })
      .click();
    await expect(sheet(wallet)).toBeHidden();
    // Falcon was opened from Recents and from Bookmarks, and neither has added a third tab.
    await expect(button(wallet, 'Open tabs: 2')).toBeVisible();
  });
});

test('only the visible ones of many tabs and sites are rendered', async ({ wallet }) => {
  await rememberSites(wallet, 50);
  const store = await reach(wallet, 'store');
  await store.evaluate(({ dispatch }) => {
    // Tabs made in the store need no page to load. They have a title but no address.
    for (let tab = 1; tab <= 20; tab += 1) {
      const payload = { tabId: `${tab}`, createdAt: tab, title: `Tab ${tab}` };
      dispatch({ type: 'browser/createTab', payload });
    }
  });
  await openBrowser(wallet);
  await openSheet(wallet, 20);
  await expect(sheet(wallet).getByRole('button', { name: 'New tab' })).toBeDisabled();
  // The sheet's other pages are rendered a moment later.
  await expect(sheet(wallet).getByText('Site49', { exact: true })).toHaveCount(2);
  // `count` doesn't wait, so it has to follow the check for Site49, which shows that both lists
  // are there. Fewer than 17 of the 20 cards may exist.
  expect(
    await sheet(wallet)
      .getByRole('button', { name: /^Close Tab/ })
      .count(),
  ).toBeLessThan(17);
  // Of the 50 sites, the first 8 have names of their own and 42 are called Site8 to Site49.
  // Rendered in full on both pages, they would make 84 texts.
  expect(await sheet(wallet).getByText(/^Site/).count()).toBeLessThan(60);
});

test("a tab's card shows the real host, even if the page's title names another one", async ({
  wallet,
}) => {
  await openSites('falcon', 'heron')(wallet);
  await shownPage(wallet)
    .locator('html')
    .evaluate(() => {
      // The site gives itself the title of another host. The new hash changes its address but not
      // its host.
      document.title = 'bank.example';
      history.pushState(null, '', '#bank');
    });
  await openSheet(wallet, 2);
  const cards = sheet(wallet).getByRole('button', { name: /localhost$/ });
  // A string must match the card's whole text, so the false title may not appear next to the host
  // either.
  await expect(cards.nth(0)).toHaveText('heron.localhost');
});
