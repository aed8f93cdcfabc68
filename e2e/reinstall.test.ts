/*
 * Checks what the app makes of credentials that outlive the rest of its data, for wallets behind a
 * PIN, behind biometrics and without a lock. Each test lets the app start with its wallet, wipes
 * the other storage through installAgain, and then looks at what the restarted app offers.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import { button, heading, home, restartWith } from './onScreen.ts';

/** Simulates a reinstallation on an iPhone, which keeps only the credentials of an app that is removed. */
const installAgain = (page: Page) => restartWith(page, 'credential:');

test.describe('reinstalled, with wallets behind a PIN', () => {
  test.use({ device: 'pin' });

  test('the app opens them with that PIN, and lists them again', async ({ wallet }) => {
    await expect(heading(wallet, 'Enter PIN code')).toBeVisible();
    await installAgain(wallet);
    await expect(button(wallet, 'Reset App')).toBeVisible();
    await wallet.keyboard.type('123456');
    await expect(home(wallet)).toBeVisible();
    await expect(wallet.getByText('0xf39F•••b92266')).toBeVisible();
    // The record that the phrase was backed up is lost, so the wallet reminds the user again.
    await expect(heading(wallet, 'Backup your Wallet')).toBeVisible();

    // Unlocking has restored the lost records, so the next start is an ordinary one: it asks for
    // the PIN without offering a reset.
    await wallet.reload();
    await expect(heading(wallet, 'Enter PIN code')).toBeVisible();
    await expect(button(wallet, 'Reset App')).toBeHidden();
  });
});

test.describe('reinstalled, with wallets behind biometrics', () => {
  test.use({ device: 'biometrics', expectedErrors: [/Unlock error/] });

  test('the app asks for biometrics, and starts from scratch after a reset', async ({ wallet }) => {
    await installAgain(wallet);
    await button(wallet, 'Cancel').click();
    await button(wallet, 'Reset App').click();
    await button(wallet, 'Yes, delete now').click();
    await expect(heading(wallet, 'Welcome to Kestrel Wallet')).toBeVisible();
    // The reset must delete the credentials too. If they were left, the app would find them at
    // this start and ask for biometrics again.
    await wallet.reload();
    await expect(heading(wallet, 'Welcome to Kestrel Wallet')).toBeVisible();
  });
});

test.describe('reinstalled, with wallets without a lock', () => {
  test.use({ device: 'none' });

  test('the app shows them at once', async ({ wallet }) => {
    await expect(home(wallet)).toBeVisible();
    await installAgain(wallet);
    await expect(wallet.getByText('0xf39F•••b92266')).toBeVisible();
  });
});
