/*
 * Follows links into the wallet in its various states: without a wallet, locked, unlocked, and
 * returning from the background. The tests compare the heading with the URL, and then step back
 * through the browser's history to see which screens lie below. A link that arrives too early must
 * wait for the unlock, and one that is refused must leave no entry in the history.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import { button, choosePin, followLink, heading, setHidden, typePin, unlock } from './onScreen.ts';
import { reach } from './reach.ts';

/**
 * Polls because the URL may change after the screen does. The origin is left out, so the expected
 * value is a path with its query.
 */
const isAt = (wallet: Page, path: string) =>
  expect.poll(() => wallet.evaluate(() => location.pathname + location.search)).toBe(path);
/**
 * Matches the whole name, so that a longer heading that contains it doesn't count.
 */
const screen = (wallet: Page, name: string) => wallet.getByRole('heading', { name, exact: true });

test.use({ device: 'pin' });

// Makes sure that the lock screen is up before a test types or follows a link. A new device has no
// PIN to ask for.
test.beforeEach(async ({ wallet, device }) => {
  if (device === 'pin') await heading(wallet, 'Enter PIN code').waitFor();
});

test.describe('on a new device', () => {
  test.use({ device: 'new' });

  test('a link opens only after the first wallet is created and its success screen is closed', async ({
    wallet,
  }) => {
    await followLink(wallet, 'https://kestrel.example/select_token');
    await button(wallet, 'Close').click();
    await button(wallet, 'Create new wallet').click();
    await button(wallet, 'Create with Seed Phrase').click();
    await choosePin(wallet);
    await heading(wallet, 'Welcome to Kestrel Wallet!').waitFor();
    await followLink(wallet, 'https://kestrel.example/settings');
    // Long enough for the link to open its screen, which it must not do yet.
    await wallet.waitForTimeout(1000);
    await button(wallet, 'View Wallet').click();
    await expect(screen(wallet, 'Settings')).toBeVisible();
    // The step back reaches the portfolio and not `select_token`, so the link followed before the
    // wallet existed has left no screen behind.
    await wallet.goBack();
    await expect(screen(wallet, 'Portfolio')).toBeVisible();
  });
});

test('links wait until the wallet is unlocked, and then only the newest one opens', async ({
  wallet,
}) => {
  await followLink(wallet, 'ravuvedazavar://select_token');
  await followLink(wallet, 'https://kestrel.example/settings');
  await expect(screen(wallet, 'Enter PIN code')).toBeVisible();
  await wallet.keyboard.type('123456');
  await expect(screen(wallet, 'Settings')).toBeVisible();
  await isAt(wallet, '/settings');
  // The older link must not have opened underneath the newer one.
  await wallet.goBack();
  await expect(screen(wallet, 'Portfolio')).toBeVisible();
  await isAt(wallet, '/portfolio');
});

test('a link also waits if the wallet locks when the user returns to it', async ({ wallet }) => {
  await unlock(wallet);
  await setHidden(wallet, true);
  // The clock moves on by 120,000 ms, two minutes, while the page is hidden. The wallet therefore
  // finds out that it must lock when it is shown again, after the link has come in.
  await wallet.clock.setSystemTime(await wallet.evaluate(() => Date.now() + 120_000));
  // Phones deliver the link before the app is in the foreground.
  await followLink(wallet, 'https://kestrel.example/settings');
  await setHidden(wallet, false);
  await typePin(wallet);
  await expect(screen(wallet, 'Settings')).toBeVisible();
});

test('a link opens its screen in the unlocked wallet, and the browser goes back and forward', async ({
  wallet,
}) => {
  await wallet.keyboard.type('123456');
  await isAt(wallet, '/portfolio');
  await followLink(wallet, 'ravuvedazavar://settings');
  await expect(screen(wallet, 'Settings')).toBeVisible();
  await followLink(wallet, 'ravuvedazavar://notification_details/news-7');
  await isAt(wallet, '/notification_details/news-7');
  // None of these may open a screen: a screen that links can't reach, a foreign host, a malformed
  // path, and a request without a dApp.
  for (const wrong of [
    'ravuvedazavar://PrivateKey',
    'https://other.example/activity',
    'https://kestrel.example/a:b',
    // Announces a request from a connected dApp, but no dApp is connected.
    'https://kestrel.example/wc',
  ]) {
    await followLink(wallet, wrong);
  }
  // If one of the refused links had added an entry, this step would end at `news-7` instead of
  // Settings.
  await wallet.goBack();
  await expect(screen(wallet, 'Settings')).toBeVisible();
  await wallet.goForward();
  await isAt(wallet, '/notification_details/news-7');
  await wallet.goBack();
  await wallet.goBack();
  await expect(screen(wallet, 'Portfolio')).toBeVisible();
});

test("neither the URL nor the browser's history contains the secrets that a screen was opened with", async ({
  wallet,
}) => {
  await wallet.keyboard.type('123456');
  await expect(screen(wallet, 'Portfolio')).toBeVisible();
  // The second route has a path of its own that includes the `id`, while the first uses its name
  // as the path.
  for (const [name, title, path] of [
    ['EnterRecoveryPassword', 'Enter recovery password', '/EnterRecoveryPassword'],
    ['NotificationDetails', 'Seven birds a day', '/notification_details/news-100'],
  ] as const) {
    await (await reach(wallet, 'navigation')).evaluate((navigation, route) => {
      // A function is among them because the browser throws when `history.state` is given one, so
      // the wallet has to leave it out.
      const secrets = { pin: '123456', phrase: 'test junk', onSuccess: () => undefined };
      navigation.navigate(route, { id: 'news-100', ...secrets });
    }, name);
    await expect(screen(wallet, title).first()).toBeVisible();
    await isAt(wallet, path);
    expect(await wallet.evaluate(() => Object.keys(history.state))).toEqual(['id']);
  }
});

test("the browser's forward button doesn't open a screen behind the lock", async ({ wallet }) => {
  await wallet.keyboard.type('123456');
  await expect(screen(wallet, 'Portfolio')).toBeVisible();
  await followLink(wallet, 'ravuvedazavar://settings');
  await followLink(wallet, 'ravuvedazavar://select_token');
  await isAt(wallet, '/select_token');
  await wallet.goBack();
  await isAt(wallet, '/settings');
  // Locks through the store, without a reload, so the page keeps its history with `select_token`
  // still ahead of `/settings`.
  await (await reach(wallet, 'store')).evaluate(store =>
    store.dispatch({ type: 'app/setIsUnlocked', payload: false }),
  );
  await expect(screen(wallet, 'Enter PIN code')).toBeVisible();
  // Tries to step over the lock screen as well as onto the next entry. The lock must hold both
  // times.
  for (const steps of [1, 2]) {
    await wallet.evaluate(delta => history.go(delta), steps);
    // The browser doesn't report when a step through the history has ended.
    await wallet.waitForTimeout(300);
    await expect(screen(wallet, 'Enter PIN code')).toBeVisible();
  }
  await wallet.keyboard.type('123456');
  await expect(screen(wallet, 'Portfolio')).toBeVisible();
});
