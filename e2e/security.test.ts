/*
 * Checks that the app lock guards the settings which could weaken it, and that changes to it
 * survive a reload. Most tests follow one pattern: unlock, open the security screen, try an action
 * with a wrong or missing confirmation, then do it properly. Reloads separate the steps, because
 * only what the device has stored remains afterwards. Some tests also read or edit the local
 * storage directly, to imitate a crash or lost biometrics and to look for leftovers.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import {
  button,
  choosePin,
  expectRefusal,
  heading,
  home,
  leaveFor,
  typePin,
  unlock,
} from './onScreen.ts';
import { reach } from './reach.ts';

const PIN = '123456';
const NEW_PIN = '908172';
/**
 * A name given as a string matches any part of the accessible name, so a row that also shows its
 * current value is still found.
 */
const row = (page: Page, name: string) => page.getByRole('button', { name });
const appLock = (page: Page) => page.getByRole('switch', { name: 'App Lock' });

/**
 * Needs an unlocked wallet, since it starts by waiting for the home screen.
 */
async function openSecurity(wallet: Page) {
  await home(wallet).waitFor();
  await button(wallet, 'Settings').click();
  await row(wallet, 'Security & Privacy').click();
  await expect(appLock(wallet)).toBeVisible();
}

async function openWithPin(wallet: Page, pin?: string) {
  await unlock(wallet, pin);
  await openSecurity(wallet);
}

/** Types the current PIN, and then the new one twice. */
async function changePin(wallet: Page, pin: string, repeated = pin) {
  await row(wallet, 'Change PIN code').click();
  await typePin(wallet);
  // Keyboard input goes to whatever has the focus and doesn't wait for a screen. Without these
  // waits, digits could land in the previous step.
  await heading(wallet, 'Enter new PIN code').waitFor();
  await wallet.keyboard.type(pin);
  await heading(wallet, 'Re-enter PIN code').waitFor();
  await wallet.keyboard.type(repeated);
}

/** Everything in the browser's local storage. */
const readStorage = (wallet: Page) => wallet.evaluate(() => JSON.stringify({ ...localStorage }));

test.describe('behind a PIN', () => {
  test.use({ device: 'pin' });

  test('changing the PIN needs the current one, and takes effect only after the new one is repeated', async ({
    wallet,
  }) => {
    await openWithPin(wallet);
    await row(wallet, 'Change PIN code').click();
    await typePin(wallet, '654321');
    await expectRefusal(wallet);
    await button(wallet, 'Cancel').click();
    // The repetition differs only in its last digit, 1 instead of 2.
    await changePin(wallet, NEW_PIN, '908171');
    await expectRefusal(wallet);

    await wallet.reload();
    // The old PIN still has to work after both failed attempts.
    await openWithPin(wallet);
    await changePin(wallet, NEW_PIN);
    await expect(wallet.getByText('Password Changed Successfully')).toBeVisible();
    await expect(appLock(wallet)).toBeVisible();

    await wallet.reload();
    // The order matters: first the old PIN is refused, then the new one opens the wallet.
    await typePin(wallet);
    await expectRefusal(wallet);
    await unlock(wallet, NEW_PIN);
  });

  test('the lock can be turned off only with the PIN, and on again with another PIN', async ({
    wallet,
  }) => {
    await openWithPin(wallet);
    await appLock(wallet).click();
    await button(wallet, 'Yes, disable now').click();
    // Closing the PIN prompt after agreeing must leave the lock on.
    await button(wallet, 'Close').click();
    await expect(appLock(wallet)).toBeChecked();
    await appLock(wallet).click();
    await button(wallet, 'Yes, disable now').click();
    await typePin(wallet, '654321');
    await expectRefusal(wallet);
    await typePin(wallet);
    await expect(appLock(wallet)).not.toBeChecked();
    await expect(row(wallet, 'Lock method')).toBeHidden();
    await expect(row(wallet, 'Auto Lock')).toBeHidden();

    await wallet.reload();
    await openSecurity(wallet);
    // With the lock off, even a long absence must not lock the wallet: the click on the switch
    // comes next, with no PIN in between. A later test expects a lock after 120.
    await leaveFor(wallet, 3600);
    await appLock(wallet).click();
    await choosePin(wallet, NEW_PIN);
    await expect(appLock(wallet)).toBeChecked();
    const stored = await readStorage(wallet);
    // Neither the old nor the new PIN may be readable in the storage.
    for (const pin of [PIN, NEW_PIN]) expect(stored).not.toContain(pin);

    await wallet.reload();
    await openWithPin(wallet, NEW_PIN);
  });

  test('a PIN that a crash left unprotected is deleted at the start, before the unlock', async ({
    wallet,
  }) => {
    const openPin = 'credential:wallet-no-authen';
    // The callback runs in the browser and can't see the constants of the test, so they are passed
    // as an argument.
    await wallet.evaluate(
      ([key, text]) => localStorage.setItem(key, JSON.stringify({ account: 'lock', text })),
      [openPin, PIN] as const,
    );
    await wallet.reload();
    // Polled while the wallet is still locked, which shows that the deletion doesn't wait for a
    // PIN. The unlock afterwards shows that the real PIN was left alone.
    await expect.poll(() => readStorage(wallet)).not.toContain(openPin);
    await unlock(wallet);
  });

  test('biometrics can replace the PIN, which still unlocks the wallet if the device loses them', async ({
    wallet,
  }) => {
    await openWithPin(wallet);
    await row(wallet, 'Lock method').click();
    await wallet.getByRole('radio', { name: 'Biometric' }).press(' ');
    await typePin(wallet);
    await expect(wallet.getByRole('radio', { name: 'Biometric' })).toBeChecked();

    await wallet.reload();
    await button(wallet, 'Use fingerprint').click();
    await expect(home(wallet)).toBeVisible();
    // Imitates a device that has lost its biometrics, by removing only that credential. The PIN
    // must still open the wallet, and the lock method must then read "PIN Code".
    await wallet.evaluate(() => localStorage.removeItem('credential:wallet-biometric'));
    await wallet.reload();
    await button(wallet, 'Use PIN code instead').click();
    await openWithPin(wallet);
    await expect(row(wallet, 'Lock method')).toContainText('PIN Code');
  });

  test('a confirmation that was left open does nothing after the app has locked', async ({
    wallet,
  }) => {
    await openWithPin(wallet);
    for (const [open, agree] of [
      [row(wallet, 'Delete Wallet'), 'Yes, delete now'],
      [appLock(wallet), 'Yes, disable now'],
    ] as const) {
      await open.click();
      await expect(button(wallet, agree)).toBeVisible();
      await leaveFor(wallet, 120);
      // The confirmation is still on the page after the absence. If this click had any effect, the
      // PIN prompt or the checked switch expected next would be missing. The second round starts
      // on the security screen where the first one ends.
      await button(wallet, agree).click();
      await openWithPin(wallet);
      await expect(appLock(wallet)).toBeChecked();
    }
  });

  test('deleting the wallet removes all credentials and addresses from the device', async ({
    wallet,
  }) => {
    await openWithPin(wallet);
    const store = await reach(wallet, 'store');
    // Sets the state in which deleting could lose funds. The wallet then asks a second question,
    // and cancelling there must keep the wallet, as the next steps use it again.
    await store.evaluate(({ dispatch }) =>
      dispatch({ type: 'auth/setBackupShareFailed', payload: true }),
    );
    await row(wallet, 'Delete Wallet').click();
    await button(wallet, 'I accept losing funds').click();
    await expect(wallet.getByText('Have you backed up your other Wallets yet?')).toBeVisible();
    await button(wallet, 'No, please cancel').click();
    await store.evaluate(({ dispatch }) =>
      dispatch({ type: 'auth/setBackupShareFailed', payload: false }),
    );
    await row(wallet, 'Delete Wallet').click();
    await button(wallet, 'Yes, delete now').click();
    await expect(heading(wallet, 'Kestrel Wallet')).toBeVisible();
    // The start screen must also appear when the state is read from the device again.
    await wallet.reload();
    await expect(heading(wallet, 'Kestrel Wallet')).toBeVisible();
    const stored = await readStorage(wallet);
    // Searches for the prefix that the names of credential entries share, so it covers the PIN and
    // the biometrics alike.
    expect(stored).not.toContain('credential:');
    // Not even the addresses.
    expect(stored).not.toMatch(/0x[0-9a-f]{40}/i);
  });
});
