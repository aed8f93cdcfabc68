/*
 * Two end-to-end tests drive first-party pages inside the wallet. The first takes a browser sheet
 * over the discovery center through its states: open, minimized, expanded, pushed aside by a
 * wallet screen, and closed. The second presses buttons on a quest page, lets the wallet act, and
 * then reads the response in the page's news element. Both start on the home screen without
 * unlocking anything, because the device already holds a phrase.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import {
  button,
  firstPartyPage,
  followLink,
  heading,
  home,
  tapTwice,
  waitUntilStill,
} from './onScreen.ts';

test.use({ device: 'none' });

/**
 * The name must match exactly. By default Playwright looks for a substring and ignores case, so
 * "Bookmark" would also match "Is it bookmarked?" and "Remove bookmark", and the click would fail
 * on several matches.
 */
async function ask(wallet: Page, name: string) {
  await waitUntilStill(firstPartyPage(wallet));
  await firstPartyPage(wallet).getByRole('button', { name, exact: true }).click();
}
async function follow(wallet: Page, name: string) {
  await waitUntilStill(firstPartyPage(wallet));
  await firstPartyPage(wallet).getByRole('link', { name }).click();
}
/**
 * Responses appear here as the pressed button's label in quotes, then the result, such as
 * `"Bookmark" null`. The label tells which request was answered.
 */
const news = (wallet: Page) => firstPartyPage(wallet).locator('#news');

test('a link in the discovery center opens the little browser, which can be minimized, expanded and closed', async ({
  wallet,
}) => {
  await home(wallet).waitFor();
  await wallet.getByRole('tab', { name: 'Discovery' }).click();
  await expect(
    firstPartyPage(wallet).getByRole('heading', { name: 'Discovery center' }),
  ).toBeVisible();
  await follow(wallet, 'Garden Exchange');
  // A locator looks up its element anew at each use, so this one serves for the expanded, the
  // minimized and the closed sheet.
  const sheet = wallet.getByRole('dialog', { name: 'Web page' });
  await expect(sheet.getByRole('heading', { name: 'Garden Exchange' })).toBeVisible();
  await expect(sheet).toContainText('brindle.localhost');
  // The second click must not press the minimized bar, which appears at the same place.
  await tapTwice(sheet.getByRole('button', { name: 'Minimize' }));
  await expect(sheet.locator('iframe')).toBeHidden();
  await expect(
    firstPartyPage(wallet).getByRole('heading', { name: 'Discovery center' }),
  ).toBeInViewport();
  await sheet.getByRole('button', { name: 'Expand' }).click();
  // Waits until the bar accepts touches: then the page does, too.
  await sheet.getByRole('button', { name: 'Close' }).click({ trial: true });

  // When the page opens a screen, the little browser must not cover that screen.
  await ask(wallet, 'Settings');
  await expect(sheet.locator('iframe')).toBeHidden();
  await expect(heading(wallet, 'Settings')).toBeInViewport();
  await button(wallet, 'Back').click();
  // Another link expands the little browser with the new page.
  await follow(wallet, 'Burrow Lending');
  await expect(
    firstPartyPage(wallet).getByRole('heading', { name: 'Burrow Lending' }),
  ).toBeInViewport();
  // Escape is what really closes the sheet. The earlier click on Close was a trial, which only
  // checks that the button could be pressed.
  await wallet.keyboard.press('Escape');
  await expect(sheet).toBeHidden();
  await expect(
    firstPartyPage(wallet).getByRole('heading', { name: 'Discovery center' }),
  ).toBeVisible();
});

test('a quest page can link an account, set a bookmark and add a calendar event', async ({
  wallet,
}) => {
  await home(wallet).waitFor();
  await followLink(wallet, 'ravuvedazavar://kestrel-bounties/3');
  await expect(
    firstPartyPage(wallet).getByRole('heading', { name: 'Seven mornings' }),
  ).toBeVisible();

  await ask(wallet, 'Bookmark');
  await expect(news(wallet)).toContainText('"Bookmark" null');
  await ask(wallet, 'Is it bookmarked?');
  await expect(news(wallet)).toContainText('"name":"Seven mornings"');

  // Start listening before the press and await later: the sign-in page may open before the click
  // returns, and its event would be missed.
  const signIn = wallet.context().waitForEvent('page');
  await ask(wallet, 'Link X');
  const provider = await signIn;
  // While the sign-in is open, other requests of the page must still get responses.
  await ask(wallet, 'Remove bookmark');
  await expect(news(wallet)).toContainText('"Remove bookmark" null');
  // The link is read, not clicked. Its address is handed to the wallet after the provider's page
  // has closed, and only then does the pending "Link X" request get its token.
  const back = await provider.getByRole('link', { name: 'Allow' }).getAttribute('href');
  await provider.close();
  await followLink(wallet, back ?? '');
  await expect(news(wallet)).toContainText('"accessToken":"twitter-token"');

  await ask(wallet, 'Remind me');
  // As with the sign-in, the wait starts before the press that causes the download.
  const file = wallet.waitForEvent('download');
  await button(wallet, 'Add').click();
  expect((await file).suggestedFilename()).toBe('event.ics');
  await expect(news(wallet)).toContainText('"Remind me" null');

  await ask(wallet, 'Recovery phrase');
  await expect(news(wallet)).toContainText('"Recovery phrase" 4001');
  await ask(wallet, 'Settings');
  await expect(heading(wallet, 'Settings')).toBeVisible();
});
