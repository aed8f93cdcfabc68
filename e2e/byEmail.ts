import type { Page } from '@playwright/test';
import { button, choosePin, heading, viewWallet, waitUntilStill } from './onScreen.ts';

export const PASSWORD = 'Heron over 9 lakes';
export const EMAIL = 'ada@example.org';

const field = (wallet: Page, name: string) => wallet.getByRole('textbox', { name, exact: true });

/** The page for signing in by e-mail, which is shown over the wallet. */
export const signInPage = (wallet: Page) =>
  wallet.getByRole('dialog').locator('iframe').contentFrame();

/** Signs in on that page. It then returns to the wallet. */
export async function signIn(wallet: Page, email = EMAIL): Promise<void> {
  const page = signInPage(wallet);
  await page.getByRole('textbox', { name: 'E-mail' }).fill(email);
  await waitUntilStill(page);
  await page.getByRole('button', { name: 'Continue' }).click();
}

/** Goes from the introduction to the page for signing in. */
export async function openRegistration(wallet: Page): Promise<void> {
  await button(wallet, 'Close').click();
  await button(wallet, 'Create new wallet').click();
  await button(wallet, 'Create with Email & Social').click();
  await heading(wallet, 'Create with Email & Social').waitFor();
  await button(wallet, 'Create new wallet').last().click();
}

export async function openLogin(wallet: Page): Promise<void> {
  await button(wallet, 'Close').click();
  await button(wallet, 'Add existing wallet').click();
  await wallet.getByRole('button', { name: 'Continue with Email' }).click();
}

export async function setPassword(wallet: Page, password = PASSWORD): Promise<void> {
  await field(wallet, 'Password').fill(password);
  await field(wallet, 'Confirm password').fill(password);
  await button(wallet, 'Continue').click();
}

export async function enterPassword(wallet: Page, password = PASSWORD): Promise<void> {
  await field(wallet, 'Recovery password').fill(password);
  await button(wallet, 'Continue').click();
}

/** Makes a first wallet for an e-mail address, and ends on the home screen. */
export async function createByEmail(wallet: Page, email = EMAIL): Promise<void> {
  await openRegistration(wallet);
  await signIn(wallet, email);
  await setPassword(wallet);
  await choosePin(wallet);
  await viewWallet(wallet);
}
