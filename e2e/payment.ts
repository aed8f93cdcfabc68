import type { Page } from '@playwright/test';
import { BOB } from '../sandbox/chains/worldMap.ts';
import { button, heading } from './onScreen.ts';

interface Transfer {
  symbol?: string;
  /** An address or a name. */
  recipient?: string;
}

export async function chooseToken(page: Page, symbol: string): Promise<void> {
  // Waits for this screen, since the home screen lists the same tokens.
  await heading(page, 'Which token do you want to send?').waitFor();
  await page.getByRole('button', { name: new RegExp(`\\b${symbol}\\b`) }).click();
}

/** Goes from the home screen to the step for the amount. */
export async function chooseRecipient(
  page: Page,
  { symbol = 'KEL', recipient = BOB }: Transfer = {},
): Promise<void> {
  await button(page, 'Send').click();
  await chooseToken(page, symbol);
  await page.getByRole('textbox', { name: 'To KNS or Address' }).fill(recipient);
  const isName = recipient.endsWith('.kel');
  await page.getByRole('button', { name: isName ? recipient : 'Enter amount' }).click();
  await heading(page, 'Amount').waitFor();
  // The title is shown before the rest has loaded.
  await button(page, '1').waitFor();
}

/** Goes from the home screen to the last step, where the payment can be confirmed. */
export async function preparePayment(
  page: Page,
  { amount = '1.5', ...transfer }: Transfer & { amount?: string } = {},
): Promise<void> {
  await chooseRecipient(page, transfer);
  await page.keyboard.type(amount);
  await button(page, 'Preview').click();
}
