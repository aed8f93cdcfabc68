/*
 * Follows a new user from the introduction to an open wallet, secured with a PIN or with
 * biometrics, and checks the limit on further wallets. Reloads stand for restarts of the app: they
 * show what is stored and whether the wallet can be unlocked again. The biometric sensor is
 * simulated and reads its next answer from the local storage, so a test sets the answer before it
 * presses the button.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import { button, expectRefusal, heading, home, typeKeys, unlock } from './onScreen.ts';
import { reach } from './reach.ts';

/**
 * The test searches for these digits in stored data and requests, so they shouldn't be a sequence
 * that turns up there by chance.
 */
const PIN = '290417';

/** The short address of the account in use, on the home screen. */
const account = (page: Page) => page.getByText(/^0x\w{4}•••\w{6}$/);

/** Taps each button twice. The second tap must not press a button of the next screen at the same place. */
async function startCreating(page: Page) {
  await button(page, 'Close').dblclick();
  await button(page, 'Create new wallet').dblclick();
  await button(page, 'Create with Seed Phrase').dblclick();
}

test("the introduction ends with its last page, and isn't shown again", async ({ wallet }) => {
  const dots = wallet.getByRole('slider', { name: 'Page' });
  await dots.press('ArrowRight');
  await expect(heading(wallet, 'Email & Social Login')).toBeInViewport({ ratio: 1 });
  // A tap near the left end leads back to the first page, where the loop below begins.
  await dots.click({ position: { x: 8, y: 4 } });
  for (const title of [
    'Welcome to Kestrel Wallet',
    'Email & Social Login',
    'Explore More Chains',
    'Discover Kestrel Ecosystem',
  ]) {
    // The whole heading has to be in view, so "Continue" is pressed only after the page has slid
    // in.
    await expect(heading(wallet, title)).toBeInViewport({ ratio: 1 });
    await button(wallet, 'Continue').click();
  }
  await expect(heading(wallet, 'Kestrel Wallet')).toBeVisible();
  await wallet.reload();
  await expect(heading(wallet, 'Kestrel Wallet')).toBeVisible();
});

test('a new user creates a wallet with a PIN, which unlocks it after a reload', async ({
  wallet,
  sandbox,
}) => {
  await startCreating(wallet);
  await button(wallet, 'Use PIN code instead').click();
  await expect(heading(wallet, 'Create PIN code')).toBeVisible();
  await typeKeys(wallet, PIN);
  await expect(heading(wallet, 'Confirm PIN code')).toBeVisible();
  // Differs from the first entry, so it is refused. The wallet stays at the confirmation, and
  // typing the right PIN once is enough.
  await wallet.keyboard.type('111111');
  await expectRefusal(wallet);
  await expect(wallet.getByRole('dialog')).toBeHidden();
  await wallet.keyboard.type(PIN);
  await expect(heading(wallet, 'Welcome to Kestrel Wallet!')).toBeVisible();
  await button(wallet, 'View Wallet').click();
  await expect(home(wallet)).toBeVisible();

  await expect(wallet.getByText('Address 1')).toBeVisible();
  // The same address after the reload proves that the wallet was restored and not created anew.
  const address = await account(wallet).innerText();
  await wallet.reload();
  await unlock(wallet, PIN);
  await expect(account(wallet)).toHaveText(address);
  // Collects the places where the PIN could be left behind in readable form: the URL, the history
  // state and the local storage. The requests to the sandbox since its start are added below.
  const traces = await wallet.evaluate(() =>
    JSON.stringify([location.href, history.state, { ...localStorage }]),
  );
  expect(traces + JSON.stringify(await sandbox.requestsSince(0))).not.toContain(PIN);
});

test('on the smallest phone every way to add a wallet can be reached', async ({ wallet }) => {
  await button(wallet, 'Close').click();
  await wallet.setViewportSize({ width: 320, height: 500 });
  await button(wallet, 'Add existing wallet').click();
  const last = wallet.getByRole('button', { name: 'Watch an address' });
  // Makes sure that the last entry really needs scrolling. Otherwise the rest would prove nothing.
  await expect(last).not.toBeInViewport({ ratio: 1 });
  await wallet.mouse.move(160, 300);
  // The screen may still be sliding in.
  await expect(async () => {
    await wallet.mouse.wheel(0, 500);
    await expect(last).toBeInViewport({ ratio: 1, timeout: 1000 });
  }).toPass({ timeout: 30_000 });
});

test('refused biometrics create no wallet, and confirmed ones create and unlock it', async ({
  wallet,
}) => {
  const failure = wallet.getByText('Something went wrong. Please try again!');
  const setAnswer = (answer: string) =>
    wallet.evaluate(
      text => localStorage.setItem('simulated-sensor', text),
      JSON.stringify({ answer }),
    );
  await startCreating(wallet);
  await button(wallet, 'Enable biometric login').click();
  // Cancelling is the user's choice, so no error is shown and the button can be used again. A
  // sensor that is locked out does lead to an error.
  await button(wallet, 'Cancel').click();
  await expect(button(wallet, 'Enable biometric login')).toBeEnabled();
  await expect(failure).toBeHidden();
  await setAnswer('lockOut');
  await button(wallet, 'Enable biometric login').click();
  await expect(failure).toBeVisible();
  await setAnswer('ask');
  // Neither of the two failed attempts may leave a credential behind.
  expect(
    await wallet.evaluate(() => Object.keys(localStorage).filter(key => /^credential/.test(key))),
  ).toEqual([]);
  await button(wallet, 'Enable biometric login').click();
  await button(wallet, 'Use fingerprint').click();
  await button(wallet, 'Explore Kestrel Ecosystem').click();
  await expect(heading(wallet, 'Discovery')).toBeVisible();
  await wallet.reload();
  // The answer "ask" is in the local storage and outlasts the reload, so the sensor asks again.
  await button(wallet, 'Use fingerprint').click();
  await expect(home(wallet)).toBeVisible();
});

test.describe('a device with a wallet', () => {
  test.use({ device: 'pin' });

  test('accepts two more seed phrases, one for each double tap, and then no more', async ({
    wallet,
  }) => {
    await unlock(wallet);
    // Opens the screen through the app's own navigation. `clickCount` 2 makes a double tap, which
    // must create one wallet and not two.
    const createAnother = async (clickCount: number) => {
      await (await reach(wallet, 'navigation')).evaluate(navigation =>
        navigation.navigate('Register', { type: 'add' }),
      );
      await button(wallet, 'Create with Seed Phrase').click({ clickCount });
    };
    // The device starts with one wallet, and two rounds make three. If a double tap created two,
    // there would be three after the first round, and the second would already meet the limit.
    for (let created = 1; created < 3; created += 1) {
      await createAnother(2);
      await button(wallet, 'View Wallet').click();
      await button(wallet, "I'll do it later").click();
      await expect(home(wallet)).toBeVisible();
    }
    // The fourth wallet is refused.
    await createAnother(1);
    await expect(wallet.getByText("You've reached the maximum limit")).toBeVisible();
  });
});
