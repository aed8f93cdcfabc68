import { expect, type Page } from '@playwright/test';
import { button } from './onScreen.ts';

/** Opens the swap from the home screen, which sells the network's coin. */
export async function openSwap(wallet: Page): Promise<void> {
  await button(wallet, 'Swap').click();
  await wallet.getByRole('heading', { name: 'Swap' }).waitFor();
}

export const amountField = (wallet: Page, side: 'From' | 'Receive') =>
  wallet.getByRole('textbox', { name: `${side} amount`, exact: true });

/** Chooses a token in the list that is open. */
export async function pickToken(wallet: Page, symbol: string): Promise<void> {
  const row = (name: string) =>
    wallet.getByRole('button', { name: new RegExp(`^${name}\\b`) }).filter({ visible: true });
  const unsought = row(symbol === 'WETH' ? 'MDW' : 'WETH').last();
  await unsought.waitFor();
  await wallet.getByRole('textbox', { name: 'Token name or address...' }).fill(symbol);
  // What is found takes the list's place, also under a finger.
  await unsought.waitFor({ state: 'hidden' });
  await row(symbol).last().click();
  await wallet.getByRole('heading', { name: 'Swap' }).waitFor();
}

/** Fills the form, so that there is something to swap. */
export async function prepareSwap(wallet: Page, amount: string, symbol = 'FUSD'): Promise<void> {
  await openSwap(wallet);
  await button(wallet, 'Select receive').click();
  await pickToken(wallet, symbol);
  await amountField(wallet, 'From').fill(amount);
  await wallet.getByRole('button', { name: 'Swap now', disabled: false }).waitFor();
}

/** Presses "Swap now" where it heeds a press: while it asks for new prices, every ten seconds, it doesn't. */
export async function startSwap(wallet: Page): Promise<void> {
  const pressIfReady = (control: HTMLElement) => {
    const isReady = control.ariaDisabled !== 'true';
    if (isReady) control.click();
    return isReady;
  };
  // When the first prices come it looks ready for a moment, and heeds no press then.
  await button(wallet, 'Swap now').click({ trial: true });
  await expect.poll(() => button(wallet, 'Swap now').evaluate(pressIfReady)).toBe(true);
}

/** Leads to the providers. It bears the name of the chosen one. */
export const providerButton = (page: Page) =>
  page.getByText('Provider', { exact: true }).locator('xpath=following::button[1]');
