/*
 * Tests what the wallet's own pages can do: open other sites in a sheet above them, open wallet
 * screens, and ask the wallet for bookmarks, sign-ins and calendar events. The tests press
 * controls inside the page through `ask` and `follow`, then check either the wallet's own screens
 * or the `#news` element, where the page prints the answer to each request. Steps within a test
 * build on each other, such as removing the bookmark that an earlier step set.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import { button, followLink, heading, home, ownPage, standStill, tapTwice } from './onScreen.ts';

test.use({ device: 'none' });

/**
 * The name must match exactly, since Playwright otherwise accepts any part of it in either case:
 * 'Bookmark' would also find 'Remove bookmark', and a click on two matches fails.
 */
async function ask(wallet: Page, name: string) {
  await standStill(ownPage(wallet));
  await ownPage(wallet).getByRole('button', { name, exact: true }).click();
}
async function follow(wallet: Page, name: string) {
  await standStill(ownPage(wallet));
  await ownPage(wallet).getByRole('link', { name }).click();
}
/**
 * Holds the name of the pressed button and its result, such as `"Bookmark" null`. The name shows
 * that the text belongs to the latest request and not to the one before.
 */
const news = (wallet: Page) => ownPage(wallet).locator('#news');

test('from the discovery center to a product, and on in the little browser', async ({ wallet }) => {
  await home(wallet).waitFor();
  await wallet.getByRole('tab', { name: 'Discovery' }).click();
  await expect(ownPage(wallet).getByRole('heading', { name: 'Discovery center' })).toBeVisible();
  await follow(wallet, 'Garden Exchange');
  const sheet = wallet.getByRole('dialog', { name: 'Web page' });
  await expect(sheet.getByRole('heading', { name: 'Garden Exchange' })).toBeVisible();
  await expect(sheet).toContainText('brindle.localhost');
  // The second click isn't meant for the bar that comes under it.
  await tapTwice(sheet.getByRole('button', { name: 'Minimize' }));
  // The sheet itself stays, since its 'Expand' button is pressed next; only its page is gone from
  // view.
  await expect(sheet.locator('iframe')).toBeHidden();
  await expect(ownPage(wallet).getByRole('heading', { name: 'Discovery center' })).toBeInViewport();
  await sheet.getByRole('button', { name: 'Expand' }).click();
  // The page takes touches again once its bars do.
  await sheet.getByRole('button', { name: 'Close' }).click({ trial: true });

  // A screen that the page opens isn't left under it.
  await ask(wallet, 'Settings');
  await expect(sheet.locator('iframe')).toBeHidden();
  await expect(heading(wallet, 'Settings')).toBeInViewport();
  await button(wallet, 'Back').click();
  // Another link brings it up with its page.
  await follow(wallet, 'Burrow Lending');
  await expect(ownPage(wallet).getByRole('heading', { name: 'Burrow Lending' })).toBeInViewport();
  await wallet.keyboard.press('Escape');
  await expect(sheet).toBeHidden();
  await expect(ownPage(wallet).getByRole('heading', { name: 'Discovery center' })).toBeVisible();
});

test('a quest links an account, sets a bookmark and adds an event', async ({ wallet }) => {
  await home(wallet).waitFor();
  await followLink(wallet, 'ravuvedazavar://kestrel-bounties/3');
  await expect(ownPage(wallet).getByRole('heading', { name: 'Seven mornings' })).toBeVisible();

  await ask(wallet, 'Bookmark');
  await expect(news(wallet)).toContainText('"Bookmark" null');
  await ask(wallet, 'Is it bookmarked?');
  await expect(news(wallet)).toContainText('"name":"Seven mornings"');

  // The wait starts before the press, since a window that opened earlier than the wait would be
  // missed.
  const signIn = wallet.context().waitForEvent('page');
  await ask(wallet, 'Link X');
  const provider = await signIn;
  // Meanwhile the page is served as before.
  await ask(wallet, 'Remove bookmark');
  await expect(news(wallet)).toContainText('"Remove bookmark" null');
  // The address behind 'Allow' is read instead of clicked, and goes to the wallet as a link after
  // the provider's window has closed. This way the wallet gets its answer from the link alone.
  const back = await provider.getByRole('link', { name: 'Allow' }).getAttribute('href');
  await provider.close();
  await followLink(wallet, back ?? '');
  await expect(news(wallet)).toContainText('"accessToken":"twitter-token"');

  await ask(wallet, 'Remind me');
  const file = wallet.waitForEvent('download');
  await button(wallet, 'Add').click();
  expect((await file).suggestedFilename()).toBe('event.ics');
  await expect(news(wallet)).toContainText('"Remind me" null');

  await ask(wallet, 'Recovery phrase');
  // 4001 is the code of EIP-1193 for a request that was rejected. It arrives without a press on
  // any wallet screen, so the page's request for the phrase is turned down without asking.
  await expect(news(wallet)).toContainText('"Recovery phrase" 4001');
  await ask(wallet, 'Settings');
  await expect(heading(wallet, 'Settings')).toBeVisible();
});
