import type { Page } from '@playwright/test';
import { ALICE } from '../sandbox/chains/worldMap.ts';
import { button, heading, home, typePin } from './onScreen.ts';
import { reach } from './reach.ts';

export const BACKUP_PASSWORD = 'Plovers on 7 tides';

/** The id of the wallet with the sandbox's test phrase. */
const WALLET_ID = `${ALICE.toLowerCase()}-seed_phrase`;

export const passwordField = (wallet: Page) =>
  wallet.getByRole('textbox', { name: 'Backup password' });

/** Goes from the home screen to the recovery phrase, which needs the PIN. */
export async function openPhrase(wallet: Page): Promise<void> {
  await home(wallet).waitFor();
  const navigation = await reach(wallet, 'navigation');
  await navigation.evaluate(
    (main, walletId) => main.navigate('RecoveryPhrase', { walletId }),
    WALLET_ID,
  );
  await button(wallet, 'Proceed').click();
  await typePin(wallet);
}

/** Chooses the password, and stops at the prompt for the Google account. */
export async function enterNewPassword(wallet: Page, password = BACKUP_PASSWORD): Promise<void> {
  await heading(wallet, 'Create Password').waitFor();
  await passwordField(wallet).fill(password);
  await wallet.getByRole('checkbox').click();
  await submitNewPassword(wallet);
}

export async function submitNewPassword(wallet: Page): Promise<void> {
  await button(wallet, 'Next').click();
  await typePin(wallet);
}

export const chooseAccount = (wallet: Page, email = 'ann@example.com') =>
  button(wallet, email).click();

/** Goes from the first start to the prompt for the Google account. */
export async function openBackups(wallet: Page): Promise<void> {
  await button(wallet, 'Close').click();
  await button(wallet, 'Add existing wallet').click();
  await wallet.getByRole('button', { name: 'Restore from Cloud Backup' }).click();
}

export async function enterPassword(wallet: Page, password: string): Promise<void> {
  await passwordField(wallet).fill(password);
  await button(wallet, 'Restore').click();
}
