import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import { button, heading, home, leaveFor } from './onScreen.ts';
import { reach } from './reach.ts';

const PIN = '123456';
const NEW_PIN = '908172';
const pinScreen = (page: Page) => heading(page, 'Enter PIN code');
const row = (page: Page, name: string) => page.getByRole('button', { name });
const appLock = (page: Page) => page.getByRole('switch', { name: 'App Lock' });

async function openSecurity(wallet: Page) {
  await expect(home(wallet)).toBeVisible();
  await button(wallet, 'Settings').click();
  await row(wallet, 'Security & Privacy').click();
  await expect(appLock(wallet)).toBeVisible();
}

async function openWithPin(wallet: Page, pin: string) {
  await expect(pinScreen(wallet)).toBeVisible();
  await wallet.keyboard.type(pin);
  await openSecurity(wallet);
}

/** Types a new PIN under each of the headings. */
async function choosePin(wallet: Page, pin: string, titles: string[]) {
  for (const title of titles) {
    await expect(heading(wallet, title)).toBeVisible();
    await wallet.keyboard.type(pin);
  }
}
const CREATE = ['Create PIN code', 'Confirm PIN code'];
const CHANGE = ['Enter new PIN code', 'Re-enter PIN code'];

/** Every text that the browser keeps. */
const readStorage = (wallet: Page) => wallet.evaluate(() => JSON.stringify({ ...localStorage }));

test.describe('behind a PIN', () => {
  test.use({ device: 'pin' });

  test('the PIN is changed by whoever knows it, and only at the last digit', async ({ wallet }) => {
    const refusal = wallet.getByText("PIN code don't match. Try again");
    await openWithPin(wallet, PIN);
    await row(wallet, 'Change PIN code').click();
    await expect(pinScreen(wallet)).toBeVisible();
    await wallet.keyboard.type('654321');
    await expect(refusal).toBeVisible();
    await wallet.keyboard.type(PIN);
    await choosePin(wallet, NEW_PIN, CHANGE.slice(0, 1));
    await expect(heading(wallet, CHANGE[1] ?? '')).toBeVisible();
    await wallet.keyboard.type('908171');
    await expect(refusal).toBeVisible();

    await wallet.reload();
    await openWithPin(wallet, PIN);
    await row(wallet, 'Change PIN code').click();
    await choosePin(wallet, PIN, ['Enter PIN code']);
    await choosePin(wallet, NEW_PIN, CHANGE);
    await expect(wallet.getByText('Password Changed Successfully')).toBeVisible();
    await expect(appLock(wallet)).toBeVisible();

    await wallet.reload();
    await expect(pinScreen(wallet)).toBeVisible();
    await wallet.keyboard.type(PIN);
    await expect(refusal).toBeVisible();
    await wallet.keyboard.type(NEW_PIN);
    await expect(home(wallet)).toBeVisible();
  });

  test('the lock goes off for its owner only, and on again with another PIN', async ({
    wallet,
  }) => {
    await openWithPin(wallet, PIN);
    await appLock(wallet).click();
    await button(wallet, 'Yes, disable now').click();
    await button(wallet, 'Close').click();
    await expect(appLock(wallet)).toBeChecked();
    await appLock(wallet).click();
    await button(wallet, 'Yes, disable now').click();
    await choosePin(wallet, PIN, ['Enter PIN code']);
    await expect(appLock(wallet)).not.toBeChecked();
    await expect(row(wallet, 'Lock method')).toBeHidden();
    await expect(row(wallet, 'Auto Lock')).toBeHidden();

    await wallet.reload();
    await openSecurity(wallet);
    await leaveFor(wallet, 3600);
    await appLock(wallet).click();
    await button(wallet, 'Use PIN code instead').click();
    await choosePin(wallet, NEW_PIN, CREATE);
    await expect(appLock(wallet)).toBeChecked();
    const stored = await readStorage(wallet);
    for (const pin of [PIN, NEW_PIN]) expect(stored).not.toContain(pin);

    await wallet.reload();
    await openWithPin(wallet, NEW_PIN);
  });

  test('biometrics take over, and when the device loses them the PIN still opens', async ({
    wallet,
  }) => {
    await openWithPin(wallet, PIN);
    await row(wallet, 'Lock method').click();
    await wallet.getByRole('radio', { name: 'Biometric' }).click();
    await choosePin(wallet, PIN, ['Enter PIN code']);
    await expect(wallet.getByRole('radio', { name: 'Biometric' })).toBeChecked();

    await wallet.reload();
    await button(wallet, 'Use fingerprint').click();
    await expect(home(wallet)).toBeVisible();
    await wallet.evaluate(() => localStorage.removeItem('credential:wallet-biometric'));
    await wallet.reload();
    await button(wallet, 'Use PIN code instead').click();
    await openWithPin(wallet, PIN);
    await expect(row(wallet, 'Lock method')).toContainText('PIN Code');
  });

  test('a question that was left open changes nothing once the app has locked itself', async ({
    wallet,
  }) => {
    await openWithPin(wallet, PIN);
    for (const [open, agree] of [
      [row(wallet, 'Delete Wallet'), 'Yes, delete now'],
      [appLock(wallet), 'Yes, disable now'],
    ] as const) {
      await open.click();
      await expect(button(wallet, agree)).toBeVisible();
      await leaveFor(wallet, 120);
      await button(wallet, agree).click();
      await openWithPin(wallet, PIN);
      await expect(appLock(wallet)).toBeChecked();
    }
  });

  test('everything goes from the device, the settings of its owner included', async ({
    wallet,
  }) => {
    await openWithPin(wallet, PIN);
    const store = await reach(wallet, 'store');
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
    await wallet.reload();
    await expect(heading(wallet, 'Kestrel Wallet')).toBeVisible();
    const stored = await readStorage(wallet);
    expect(stored).not.toContain('credential:');
    // Not even the addresses.
    expect(stored).not.toMatch(/0x[0-9a-f]{40}/i);
  });
});
