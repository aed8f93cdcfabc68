/*
 * Checks that the wallet reaches a usable first screen: normally, with damaged storage, on a new
 * device, over a poor connection and in a browser that lacks a function. Tests that must change
 * the page before its scripts run take `page` and open it themselves, because init scripts and
 * routes have to be in place before `goto`.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import { button, followLink, home } from './onScreen.ts';

test('the wallet opens on its dark start screen, in its own typeface', async ({ wallet }) => {
  await expect(wallet).toHaveTitle('Kestrel Wallet');
  await expect(wallet.locator('body')).toHaveCSS('background-color', 'rgb(0, 0, 0)');
  // Declared fonts that no text uses stay unloaded, so a loaded face shows that the screen really
  // asked for it.
  const drawnFaces = wallet.evaluate(async () => {
    await document.fonts.ready;
    return [...document.fonts].filter(face => face.status === 'loaded').map(face => face.family);
  });
  expect((await drawnFaces).join()).toContain('WorkSans');
});

test('damaged stored state is set aside, and the wallet still starts', async ({ page }) => {
  // The text breaks off inside a nested JSON string, so parsing it throws.
  const damaged = '{"settings":"{\\"showBalance\\":fal';
  await page.addInitScript(text => localStorage.setItem('item:persist:root', text), damaged);
  await page.goto('/');
  await expect(page.getByRole('heading').first()).toBeVisible();
  const putAside = await page.evaluate(() =>
    Object.entries(localStorage).filter(([key]) => key.startsWith('item:persist:root:unreadable')),
  );
  // Exactly one copy must exist, with the text unchanged.
  expect(putAside.map(([, text]) => text)).toEqual([damaged]);
});

const isKestrelEnabled = (wallet: Page) =>
  wallet.evaluate(() => {
    // The state is encoded twice: each part of the outer object is itself a string of JSON. Before
    // anything is stored, the defaults lead to undefined, so a poll can go on.
    const { chainConfigs = '{}' } = JSON.parse(localStorage['item:persist:root'] ?? '{}');
    return JSON.parse(chainConfigs).chainConfigs?.entities[2020].defaultEnabled;
  });

test("a new device gets the server's networks", async ({ wallet }) => {
  await expect.poll(() => isKestrelEnabled(wallet)).toBe(true);
});

test.describe('on a connection that loses each script once', () => {
  test.use({ expectedErrors: [/Failed to load resource/] });

  test('scripts that load after the first screen are requested again', async ({ page }) => {
    const lost = new Set<string>();
    // The entry scripts are left out, because without them no code would be running that could ask
    // again.
    await page.route(/\/web\/(?!entry|__expo).*\.js$/, async route => {
      const url = route.request().url();
      // The first request for a URL is aborted and remembered, and later ones for it pass.
      if (lost.has(url)) return route.continue();
      lost.add(url);
      return route.abort();
    });
    await page.goto('/');
    await button(page, 'Close').click();
    await followLink(page, 'ravuvedazavar://web3auth?state=old');
    // The link's screen can show this message only if its script has arrived after all.
    await expect(page.getByText('This sign-in expired. Please start again.')).toBeVisible();
    await expect.poll(() => isKestrelEnabled(page)).toBe(true);
  });
});

test.describe('in a browser without `requestIdleCallback`, such as Safari', () => {
  test.use({ device: 'none' });

  test('the wallet opens', async ({ page }) => {
    // Runs before the wallet's own scripts, so they never see the function.
    await page.addInitScript(() => Reflect.deleteProperty(window, 'requestIdleCallback'));
    await page.goto('/');
    await expect(home(page)).toBeVisible();
  });
});
