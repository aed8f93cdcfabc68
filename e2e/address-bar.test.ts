/*
 * Drives the wallet's in-app browser through its address bar, the suggestions under it, the page
 * menu and the connection sheet. Most tests open a page in a tab, act on the wallet or inside the
 * page's iframe, and then compare the host shown in the bar with the bar's full text value. The
 * small helpers return Playwright locators, which are looked up anew on each use, so one locator
 * can be used before and after a navigation. Where something must not happen, a test first waits
 * for the triggering event or a fixed pause, because an absence can't be awaited.
 */
import type { Locator, Page } from '@playwright/test';
import { ALICE, BOB } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import {
  addressBar,
  bookmarkPage,
  button,
  heading,
  holdBack,
  home,
  openBrowser,
  openInTab,
  shownPage,
  siteUrl,
} from './onScreen.ts';
import { reach } from './reach.ts';
import { pageUrl } from './startWorld.ts';

test.use({ device: 'none' });

/**
 * Reads from inside the shown page, not from the wallet around it, so it tells which document is
 * really loaded whatever the address bar says.
 */
const pageTitle = (wallet: Page) => shownPage(wallet).getByRole('heading').first();
/** A host or a title, in the bar or in the suggestions. */
const place = (wallet: Page, text: string) =>
  wallet.getByText(text, { exact: true }).filter({ visible: true });
/**
 * Requires both the site's name and its host on one visible button, so neither a button with only
 * the title nor a hidden copy of the row can match.
 */
const garden = (wallet: Page) =>
  wallet
    .getByRole('button', { name: 'Garden Exchange' })
    .filter({ hasText: 'garden.localhost', visible: true });

/**
 * Fills the bar in one step, replacing what it held, and presses Enter. It returns without waiting
 * for a page to load, so callers must check for the new host or title themselves.
 */
async function submit(wallet: Page, text: string) {
  await addressBar(wallet).fill(text);
  // Waits until the suggestions cover the page, as they do before a user can press Enter.
  await expect(wallet.locator('iframe').filter({ visible: true })).toHaveCount(0);
  await addressBar(wallet).press('Enter');
}

test('typed text opens a URL or a search, and the address bar shows the host that was loaded', async ({
  wallet,
}) => {
  await openBrowser(wallet);
  // Text that is far too long to open must be refused with a message and stay in the bar, so that
  // the user can still correct it.
  await submit(wallet, 'x'.repeat(10_000));
  await expect(wallet.getByText('Invalid URL')).toBeVisible();
  await expect(addressBar(wallet)).toHaveValue(/^x+$/);

  // Each pair is the typed text and what the bar must show for it. A scheme followed by spaces is
  // still a search. In a URL, whatever stands before "@" is user information, so
  // "bank.example@garden" belongs to the host garden.localhost. The Cyrillic "а" (U+0430) looks
  // like a Latin "a", so that host must appear in its encoded form, xn--grden-4ve.
  for (const [text, shown] of [
    ['bird bazaar', 'bird bazaar - Search'],
    ['http: what is it?', 'http: what is it? - Search'],
    [siteUrl('garden'), 'garden.localhost'],
    [siteUrl('bank.example@garden'), 'garden.localhost'],
    [siteUrl('g\u0430rden'), 'xn--grden-4ve.localhost'],
  ] as const) {
    // The entries share one tab and build on each other: every submission replaces the page of the
    // one before, which is why a single open tab is expected after the loop.
    await submit(wallet, text);
    await expect(place(wallet, shown)).toBeVisible();
  }
  // The last entry is still loaded here. Its title keeps the Cyrillic letter, while the bar shows
  // the encoded host.
  await expect(pageTitle(wallet)).toHaveText('G\u0430rden Exchange');
  await expect(button(wallet, 'Open tabs: 1')).toBeVisible();

  // Cancel must discard a URL that was typed but not submitted, and bring back the host and the
  // URL of the page that is still loaded.
  await addressBar(wallet).fill(siteUrl('bank'));
  await button(wallet, 'Cancel').click();
  await expect(place(wallet, 'xn--grden-4ve.localhost')).toBeVisible();
  // The bar has two faces: the visible label holds only the host, while the value of the text
  // field is the complete URL.
  await expect(addressBar(wallet)).toHaveValue(siteUrl('xn--grden-4ve'));
  await expect(wallet.getByRole('dialog')).toHaveCount(0);
});

/**
 * Maps the wording used in the test titles to a way of choosing a suggestion. The touch and mouse
 * entries need only the suggestion; the keyboard entry also needs the wallet's page, because key
 * presses go to whatever has the focus.
 */
const WAYS: Record<string, (suggestion: Locator, wallet: Page) => Promise<void>> = {
  'a finger': suggestion => suggestion.tap(),
  'a mouse': suggestion => suggestion.click(),
  async 'the keyboard'(suggestion, wallet) {
    // Retries as a block: each attempt presses Tab once and checks the focus, so the focus walks
    // on until it reaches the suggestion, however many controls come first. The 100 ms limit keeps
    // a wrong stop from using up the normal, longer timeout.
    await expect(async () => {
      await wallet.keyboard.press('Tab');
      await expect(suggestion).toBeFocused({ timeout: 100 });
    }).toPass();
    // Pressed only once the suggestion has the focus, as Enter would otherwise act on another
    // control.
    await wallet.keyboard.press('Enter');
  },
};

test.describe('suggestions', () => {
  // Playwright's tap() throws in a browser context without touch support.
  test.use({ hasTouch: true });

  // Creates a separate test for each way, so a failure names the way that broke and each one
  // starts from a new wallet.
  for (const [means, choose] of Object.entries(WAYS)) {
    test(`a suggestion can be chosen with ${means}`, async ({ wallet }) => {
      await openBrowser(wallet);
      await addressBar(wallet).fill('garden');
      // Waits for the suggestions: the browser's home screen lists this site, too.
      await heading(wallet, 'dapps').waitFor();
      await choose(garden(wallet), wallet);
      await expect(pageTitle(wallet)).toHaveText('Garden Exchange');
      // The Cancel button belongs to the editing state of the bar, so its absence shows that
      // choosing a suggestion also ended the editing.
      await expect(button(wallet, 'Cancel')).toHaveCount(0);

      // Focusing the bar without typing must offer the site as well. Both pages have the same
      // title, so the count of two tabs is what proves that this second choice opened something.
      await addressBar(wallet).focus();
      await choose(garden(wallet), wallet);
      await expect(button(wallet, 'Open tabs: 2')).toBeVisible();
      await expect(pageTitle(wallet)).toHaveText('Garden Exchange');
    });
  }

  test('the search suggestion searches for the typed text, even if that search is already open', async ({
    wallet,
  }) => {
    await openBrowser(wallet);
    await submit(wallet, 'almanac');
    await expect(place(wallet, 'almanac - Search')).toBeVisible();
    // Types the same text as the loaded search. Choosing it leads to the page that is already
    // open, so the suggestions must still close, and no second tab may appear.
    await addressBar(wallet).fill('almanac');
    const search = button(wallet, 'Search with Google');
    await WAYS['the keyboard']?.(search, wallet);
    await expect(place(wallet, 'almanac - Search')).toBeVisible();
    await expect(button(wallet, 'Open tabs: 1')).toBeVisible();

    // Lets the search suggestion appear for "alm" before the text grows. The button stays the
    // same, but pressing it must search for "almanac of birds" and not for the text it first
    // appeared with.
    await addressBar(wallet).fill('alm');
    await search.waitFor();
    await addressBar(wallet).fill('almanac of birds');
    await search.tap();
    await expect(place(wallet, 'almanac of birds - Search')).toBeVisible();
  });

  test("a late response doesn't replace the suggestions for newer text", async ({ wallet }) => {
    await openBrowser(wallet);
    // Holds back the answer for "owl" until the returned function is called, which lets the newer
    // request for "garden" finish first.
    const answerFirst = await holdBack(wallet, /search\?q=owl/);
    // Starts listening before the text is typed, since a request sent before the listener exists
    // would be missed.
    const asked = wallet.waitForRequest(/search\?q=owl/);
    await addressBar(wallet).fill('owl');
    // The newer text may be typed only after the older request has been sent; otherwise there
    // might be no late answer to test.
    const late = await asked;
    await addressBar(wallet).fill('garden');
    await expect(garden(wallet)).toBeVisible();
    answerFirst();
    // Waits until the late answer has arrived, and then gives the wallet 300 ms to act on it.
    // Without the pause, the checks below could pass before a wrong update is drawn.
    await late.response();
    await wallet.waitForTimeout(300);
    await expect(garden(wallet)).toBeVisible();
    await expect(place(wallet, 'owls.localhost')).toHaveCount(0);
  });
});

test("a page that navigates doesn't change half-typed text in the address bar", async ({
  wallet,
}) => {
  await home(wallet).waitFor();
  await openInTab(wallet, siteUrl('flight'));
  // Looked up beforehand: no locator finds the link once the suggestions cover the page.
  const lessons = await shownPage(wallet).getByRole('link', { name: 'Lessons' }).elementHandle();
  await addressBar(wallet).fill('half an addr');
  // Runs the click inside the page through the DOM, which works although the link is covered.
  // Playwright's own click would wait for the link to become visible.
  await lessons?.evaluate(link => (link as HTMLElement).click());
  // Gives the navigation time to finish, so the next check would notice if it overwrote the text.
  await wallet.waitForTimeout(500);
  await expect(addressBar(wallet)).toHaveValue('half an addr');
  // Escape drops the typed text. The bar then shows the "lessons" URL, which proves that the page
  // did navigate while the text was kept.
  await wallet.keyboard.press('Escape');
  await expect(addressBar(wallet)).toHaveValue(siteUrl('flight', 'lessons'));
});

test("the address bar shows a page's host even if the page never finishes loading or has a very long URL", async ({
  wallet,
  sandbox,
}) => {
  // Must be in place before the page is opened, so that its request for this image is left
  // waiting.
  await sandbox.addFault('/metamask-fox.svg', { hold: true });
  await home(wallet).waitFor();
  // This page never finishes loading.
  await openInTab(wallet, siteUrl('test'));
  await expect(place(wallet, 'test.localhost')).toBeVisible();

  await openInTab(wallet, siteUrl('garden'));
  await expect(place(wallet, 'garden.localhost')).toBeVisible();
  // Runs in the page's own frame, as the heading belongs to that document. pushState changes the
  // URL without loading anything, and a relative "?…" keeps the host and path, so only the length
  // of the URL changes.
  await pageTitle(wallet).evaluate(() => history.pushState({}, '', `?${'x'.repeat(9000)}`));
  await expect(addressBar(wallet)).toHaveValue(/x{9000}$/);
  await expect(place(wallet, 'garden.localhost')).toBeVisible();
});

test('an open choice of account closes when the page navigates to another site', async ({
  wallet,
}) => {
  await home(wallet).waitFor();
  await openInTab(wallet, siteUrl('garden'));
  await pageTitle(wallet).waitFor();
  await button(wallet, 'Connection Management').click();
  const sheet = wallet.getByRole('dialog', { name: 'Connection Management' });
  // Opens the list of accounts on top of the sheet, so two layers are open when the page
  // navigates.
  await sheet.getByRole('button', { name: '.kel 0x' }).click();
  await expect(wallet.getByRole('radio').first()).toBeVisible();
  // evaluate() passes the element first and the extra argument second, hence the unused first
  // parameter. The navigation starts from within the page, as a site could do by itself.
  await pageTitle(wallet).evaluate((_title, url) => location.assign(url), siteUrl('flight'));
  await expect(place(wallet, 'flight.localhost')).toBeVisible();
  // Both the account list and the sheet below it have to go, since they were opened for the site
  // that has just been left.
  await expect(wallet.getByRole('dialog')).toHaveCount(0);
  // The sheet must open again for the new site, so closing it may not leave it marked as open.
  await button(wallet, 'Connection Management').click();
  await expect(sheet).toBeVisible();
});

test('the page menu bookmarks a page, goes back and forward, and closes the tab', async ({
  wallet,
}) => {
  await home(wallet).waitFor();
  await openInTab(wallet, siteUrl('garden'));
  const menu = button(wallet, 'Page options');
  await shownPage(wallet).getByRole('link', { name: 'Pools' }).click();
  await expect(addressBar(wallet)).toHaveValue(siteUrl('garden', 'pools'));

  await menu.click();
  // The newest page of the history has nothing after it. Going back once makes this button usable.
  await expect(button(wallet, 'Next page')).toBeDisabled();
  await button(wallet, 'Previous page').click();
  await expect(addressBar(wallet)).toHaveValue(siteUrl('garden'));
  // The menu isn't reopened after going back, so it has to stay open and update its buttons while
  // the page behind it changes.
  await button(wallet, 'Next page').click();
  await expect(addressBar(wallet)).toHaveValue(siteUrl('garden', 'pools'));

  await bookmarkPage(wallet);
  await expect(wallet.getByText('Bookmark added')).toBeVisible();
  await menu.click();
  await expect(button(wallet, 'Undo Bookmark')).toBeVisible();
  await wallet.keyboard.press('Escape');
  // Focus must return to the button that opened the menu, or a keyboard user would lose their
  // place.
  await expect(menu).toBeFocused();
  await expect(button(wallet, 'Undo Bookmark')).toHaveCount(0);

  await menu.click();
  // hover() waits until the menu has stopped moving, so the click at fixed coordinates afterwards
  // meets a fully open menu.
  await button(wallet, 'Share').hover();
  // Beside the menu, over the address bar.
  await wallet.mouse.click(200, 756);
  await expect(button(wallet, 'Share')).toHaveCount(0);
  await wallet.keyboard.press('Escape');

  await menu.click();
  await button(wallet, 'Close tab').click();
  // This was the only tab, so closing it must remove its iframe and leave the bar empty.
  await expect(wallet.locator('iframe')).toHaveCount(0);
  await expect(addressBar(wallet)).toHaveValue('');
});

test.describe('the connection', () => {
  // The dApp also tries to reach a WalletConnect relay on the internet, which tests can't.
  test.use({ expectedErrors: [/Socket stalled/] });

  test('is shown and changed in its sheet, and the page is notified of changes', async ({
    page: wallet,
  }) => {
    // Loads the page that provides globalThis.walletServices, which the steps below use to reach
    // the wallet's store directly.
    await wallet.goto(pageUrl('services'));
    await home(wallet).waitFor();
    // Activates two networks, so that the sheet has another one to switch to.
    await wallet.evaluate(async () => {
      const { store, updateActiveNetworks } = globalThis.walletServices;
      await store.dispatch(updateActiveNetworks({ activeChainConfigIds: ['2020', '1'] }));
    });
    await wallet.getByRole('button', { name: ALICE }).click();
    await button(wallet, 'Add & Manage Wallets').click();
    await button(wallet, 'Add Address').click();
    await expect(wallet.getByRole('button', { name: 'bob.kel' })).toBeVisible();
    await openInTab(wallet, siteUrl('test'));
    const dapp = shownPage(wallet);
    await dapp.locator('#connectButton').click();
    await button(wallet, 'Connect').click();
    // 0x7e4 is 2020 in hexadecimal (7 × 256 + 14 × 16 + 4), the first of the two networks
    // activated above.
    await expect(dapp.locator('#chainId')).toHaveText('0x7e4');

    await button(wallet, 'Connection Management').click();
    const sheet = wallet.getByRole('dialog', { name: 'Connection Management' });
    await sheet.getByRole('button', { name: 'Kestrel Mainnet' }).click();
    // The list of networks is looked up in the whole wallet, not inside the sheet, because it
    // opens as its own layer.
    await wallet.getByRole('radio', { name: 'Ethereum' }).click();
    await expect(dapp.locator('#chainId')).toHaveText('0x1');
    await expect(sheet.getByRole('button', { name: 'Ethereum' })).toBeVisible();

    await sheet.getByRole('button', { name: '.kel 0x' }).click();
    await wallet.getByRole('radio', { name: 'bob.kel' }).click();
    // Compares without regard to case, since the letters of an address may be upper or lower case
    // for its checksum. The "^" requires Bob to be the first account that the page receives.
    await expect(dapp.locator('#accounts')).toHaveText(new RegExp(`^${BOB}`, 'i'));
    await expect(sheet.getByRole('button', { name: 'bob.kel' })).toBeVisible();

    const details = sheet.getByRole('button', { name: 'E2E Test Dapp' });
    await expect(details).toBeVisible();
    // Disconnects from the wallet's side while the sheet is open. The sheet must drop the site's
    // entry and the page must lose its accounts, but the choice of bob.kel stays.
    await wallet.evaluate(() => globalThis.walletServices.disconnectDapps());
    await expect(details).toHaveCount(0);
    await expect(dapp.locator('#accounts')).toHaveText('');
    await expect(sheet.getByRole('button', { name: 'bob.kel' })).toBeVisible();
  });
});

test('choosing a result closes the discovery search and opens the result', async ({ wallet }) => {
  await home(wallet).waitFor();
  const navigation = await reach(wallet, 'navigation');
  const search = wallet.getByRole('textbox', { name: 'Search' });
  await navigation.evaluate(({ navigate }) => navigate('DiscoverySearchEngine', {}));
  // The second click must not press the button of the home screen that is at the same place.
  await button(wallet, 'Cancel').dblclick();
  await expect(home(wallet)).toBeVisible();
  // One result is a site and the other a web search, because both must close the discovery screen
  // and load something in the browser. The screen is opened again in each round, as choosing a
  // result closes it.
  for (const [text, choice, shown] of [
    ['birds', /^Field Birds/, 'bazaar.localhost'],
    ['almanac', 'Search with Google', 'almanac - Search'],
  ] as const) {
    await navigation.evaluate(({ navigate }) => navigate('DiscoverySearchEngine', {}));
    await search.fill(text);
    await wallet.getByRole('button', { name: choice }).click();
    await expect(search).toHaveCount(0);
    await expect(place(wallet, shown)).toBeVisible();
  }
});
