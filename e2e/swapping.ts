import { expect, type Page } from '@playwright/test';
import { button } from './onScreen.ts';

/** Opens the swap from the home screen. At first it sells the network's native coin. */
export async function openSwap(wallet: Page): Promise<void> {
  await button(wallet, 'Swap').click();
  await wallet.getByRole('heading', { name: 'Swap' }).waitFor();
}

export const amountField = (wallet: Page, side: 'From' | 'Receive') =>
  wallet.getByRole('textbox', { name: `${side} amount`, exact: true });

/** Searches the open list for a token, and chooses it. */
export async function pickToken(wallet: Page, symbol: string): Promise<void> {
  const row = (name: string) =>
    wallet.getByRole('button', { name: new RegExp(`^${name}\\b`) }).filter({ visible: true });
  const unsought = row(symbol === 'WETH' ? 'MDW' : 'WETH').last();
  await unsought.waitFor();
  await wallet.getByRole('textbox', { name: 'Token name or address...' }).fill(symbol);
  // Waits for the search result: it replaces the list, even under a finger.
  await unsought.waitFor({ state: 'hidden' });
  await row(symbol).last().click();
  await wallet.getByRole('heading', { name: 'Swap' }).waitFor();
}

/** Fills in the form, and waits until the swap can be started. */
export async function prepareSwap(wallet: Page, amount: string, symbol = 'FUSD'): Promise<void> {
  await openSwap(wallet);
  await button(wallet, 'Select receive').click();
  await pickToken(wallet, symbol);
  await amountField(wallet, 'From').fill(amount);
  await wallet.getByRole('button', { name: 'Swap now', disabled: false }).waitFor();
}

/**
 * Presses "Swap now" as soon as the button accepts presses. It ignores them while new quotes load, every ten seconds.
 */
export async function startSwap(wallet: Page): Promise<void> {
  const pressIfReady = (control: HTMLElement) => {
    const isReady = control.ariaDisabled !== 'true';
    if (isReady) control.click();
    return isReady;
  };
  // In the frame in which the button becomes enabled, it still ignores presses.
  await button(wallet, 'Swap now').click({ trial: true });
  await expect.poll(() => button(wallet, 'Swap now').evaluate(pressIfReady)).toBe(true);
}

/** The button that opens the list of providers. Its label is the name of the chosen one. */
export const providerButton = (page: Page) =>
  page.getByText('Provider', { exact: true }).locator('xpath=following::button[1]');
