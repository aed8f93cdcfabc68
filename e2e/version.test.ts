/*
 * Checks when the sheet about a version appears: at once and without a way to close it if the
 * installed version is outdated, otherwise once and not above something the user is doing. The
 * sandbox's settings decide which versions are outdated and have a banner, and the wallet has to
 * load or return to the foreground to notice a change. For the tests of unsuitable moments,
 * openWithNewsToCome holds the banner back until the screen in question is open. expectNoNews then
 * gives the sheet time to appear wrongly.
 */
import type { Page } from '@playwright/test';
import type { SandboxClient } from '../sandbox/client.ts';
import { expect, test } from './fixtures.ts';
import {
  addressBar,
  button,
  choosePin,
  followLink,
  heading,
  holdBack,
  leaveFor,
  unlock,
  viewWallet,
} from './onScreen.ts';
import { preparePayment } from './payment.ts';
import { ask } from './siteRequests.ts';
import { pageUrl } from './startWorld.ts';

const IMAGES = 'http://localhost:8082/images';

/**
 * The title is also the name by which the tests find the sheet. Without a label of its own, the
 * button of a forced update reads "Update Now".
 */
const toBanner = (version: string, cta_label: string) => ({
  id: `new-in-${version}`,
  title: 'Swap across chains',
  description: 'Version 2 brings your tokens wherever you need them.',
  banner_url: `${IMAGES}/banners/swap.png`,
  cta_label,
  redirect_url: 'http://localhost:8082/pages/whats-new',
  feature_headlines: [
    {
      id: 'routes',
      title: 'Best routes',
      description: 'Prices of eight exchanges, compared before every swap.',
      icon_url: `${IMAGES}/icons/routes.png`,
    },
    {
      id: 'fees',
      title: 'Clear fees',
      description: 'What you pay, to whom, before you sign.',
      icon_url: `${IMAGES}/icons/fees.png`,
    },
  ],
});

const sheet = (wallet: Page) => wallet.getByRole('dialog', { name: 'Swap across chains' });
/**
 * Stops at the locked screen, so that a test can look at the sheet before it enters the PIN.
 */
const reopen = async (wallet: Page) => {
  await wallet.reload();
  await expect(wallet.getByRole('heading', { name: 'Enter PIN code' })).toBeVisible();
};

test.use({ device: 'pin' });

test('a forced update blocks the locked app and leads to the store', async ({
  sandbox,
  wallet,
}) => {
  await sandbox.changeSettings({
    outdatedVersions: ['v1.0.0'],
    latestVersion: 'v2.0.0',
    banners: { 'v2.0.0': toBanner('v2.0.0', '') },
  });
  await reopen(wallet);
  await expect(sheet(wallet)).toBeVisible();

  // Tries the usual ways to dismiss a sheet: the Escape key, a click above it and a drag of 600
  // pixels downwards. None of them may work.
  await wallet.keyboard.press('Escape');
  await wallet.mouse.click(195, 20);
  await wallet.mouse.move(195, 200);
  await wallet.mouse.down();
  await wallet.mouse.move(195, 800, { steps: 5 });
  await wallet.mouse.up();
  // Listens before the click, since the new window could open before a later wait begins.
  const store = wallet.waitForEvent('popup');
  await wallet.getByRole('button', { name: 'Update Now' }).click();
  expect((await store).url()).toBe('http://localhost:8082/pages/play-store');
  // The sheet must also be back in its place after the drag, with at least 90% of it in view, and
  // remain there after the visit to the store.
  await expect(sheet(wallet)).toBeInViewport({ ratio: 0.9 });
});

test('what is new in a version is shown once, after the unlock', async ({ sandbox, wallet }) => {
  await sandbox.changeSettings({ banners: { 'v1.0.0': toBanner('v1.0.0', 'Try it') } });
  await reopen(wallet);
  await wallet.keyboard.type('123456');
  await expect(sheet(wallet)).toBeVisible();
  await wallet.getByRole('button', { name: 'Try it' }).click();
  await expect(sheet(wallet)).toBeHidden();
  const page = wallet.frameLocator('iframe');
  await expect(page.getByRole('heading', { name: 'whats new' })).toBeVisible();

  await reopen(wallet);
  // Set while the wallet is locked, so that the requests counted are those that follow the unlock.
  const mark = await sandbox.mark();
  await wallet.keyboard.type('123456');
  await expect(wallet.getByRole('heading', { name: 'Portfolio' })).toBeVisible();
  // Long enough for the sheet to appear if there were news.
  await wallet.waitForTimeout(1500);
  await expect(sheet(wallet)).toBeHidden();
  const asked = (await sandbox.requestsSince(mark)).map(({ url }) => url);
  // News that was already shown isn't even requested again.
  expect(asked.filter(url => url.endsWith('/feature-banners'))).toEqual([]);
});

test('withdrawing a forced update unblocks the app', async ({ sandbox, wallet }) => {
  await sandbox.changeSettings({
    outdatedVersions: ['v1.0.0'],
    latestVersion: 'v2.0.0',
    banners: { 'v2.0.0': toBanner('v2.0.0', '') },
  });
  await reopen(wallet);
  await expect(sheet(wallet)).toBeInViewport({ ratio: 0.9 });
  await sandbox.changeSettings({ outdatedVersions: [] });
  // Leaving and returning makes the wallet look at the versions again without a reload.
  await leaveFor(wallet, 1);
  await expect(sheet(wallet)).toBeHidden();
  await unlock(wallet);

  await sandbox.changeSettings({ outdatedVersions: ['v1.0.0'] });
  // Leaves and returns so quickly that nothing is rendered in between.
  await wallet.evaluate(() => {
    // Both events are sent in one synchronous loop, which leaves the app no chance to render the
    // hidden state. It must still notice the return.
    for (const value of [true, false]) {
      // An own property covers the browser's read-only one. It has to be configurable, or the
      // second round couldn't redefine it.
      Object.defineProperty(document, 'hidden', { configurable: true, value });
      document.dispatchEvent(new Event('visibilitychange'));
    }
  });
  await expect(sheet(wallet)).toBeInViewport({ ratio: 0.9 });
});

/** Waits long enough for the sheet to appear once its banner has loaded, and checks that it doesn't. */
async function expectNoNews(wallet: Page) {
  // The absence of a sheet can't be awaited: the check below would pass at once, before the sheet
  // had time to open.
  await wallet.waitForTimeout(1500);
  await expect(sheet(wallet)).toBeHidden();
}

/** Opens the wallet. It gets the news of its version only when the returned function is called. */
async function openWithNewsToCome(sandbox: SandboxClient, page: Page) {
  await sandbox.changeSettings({ banners: { 'v1.0.0': toBanner('v1.0.0', 'Got it') } });
  // The hold must be in place before the page loads and sends the request.
  const bringNews = await holdBack(page, /feature-banners/);
  await page.goto(pageUrl('services'));
  await unlock(page);
  return async () => {
    // Listens before releasing the answer and returns after its arrival, so that callers measure
    // their waiting time from there.
    const arrival = page.waitForResponse(/feature-banners$/);
    bringNews();
    await arrival;
  };
}

test("the news of a version doesn't appear above a payment", async ({ sandbox, page }) => {
  const bringNews = await openWithNewsToCome(sandbox, page);
  await preparePayment(page);
  // The payment is complete and waits for its confirmation when the news arrives.
  await expect(button(page, 'Confirm')).toBeEnabled();
  await bringNews();
  await expectNoNews(page);
});

test("the news of a version doesn't appear above a typed URL or a site's request", async ({
  sandbox,
  page,
}) => {
  const bringNews = await openWithNewsToCome(sandbox, page);
  await followLink(page, 'ravuvedazavar://in_app_browser');
  await addressBar(page).fill('falcon');
  await bringNews();
  await expectNoNews(page);

  // The typed URL stays open until the request covers it, so that the news can't appear in between.
  const answer = ask(page, 'eth_requestAccounts');
  await heading(page, 'Connect Request').waitFor();
  // Changes the screen below the request, which must hold back the news by itself.
  await followLink(page, 'ravuvedazavar://portfolio');
  await expectNoNews(page);
  await button(page, 'Cancel').click();
  // 4001 is the standard code for a request that the user rejected.
  expect(await answer).toMatchObject({ error: { code: 4001 } });
  // The news was postponed, not dropped, and appears as soon as nothing is in its way.
  await expect(sheet(page)).toBeVisible();
});

test.describe('on a new device', () => {
  test.use({ device: 'new' });

  test('the news of a version waits until the first wallet is created and the backup reminder is closed', async ({
    sandbox,
    wallet,
  }) => {
    await sandbox.changeSettings({ banners: { 'v1.0.0': toBanner('v1.0.0', 'Got it') } });
    // The banner may arrive at any time during the setup, so the test listens from the beginning
    // and waits for it after the PIN.
    const arrival = wallet.waitForResponse(/feature-banners$/);
    await button(wallet, 'Close').click();
    await button(wallet, 'Create new wallet').click();
    await button(wallet, 'Create with Seed Phrase').click();
    await choosePin(wallet);
    await arrival;
    await expectNoNews(wallet);
    await viewWallet(wallet);
    // Hovering waits until the reminder is open, so the next check covers the time in which it is
    // shown.
    await button(wallet, "I'll do it later").hover();
    await expectNoNews(wallet);
    await button(wallet, "I'll do it later").click();
    await expect(sheet(wallet)).toBeVisible();
  });
});
