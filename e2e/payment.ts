import type { Page } from '@playwright/test';
import { BOB } from '../sandbox/chains/worldMap.ts';
import { button, heading } from './onScreen.ts';

interface Transfer {
  symbol?: string;
  /** An address or a name. */
  recipient?: string;
}

/** Chooses what to send. */
export async function chooseToken(page: Page, symbol: string): Promise<void> {
  // The home screen lists the same tokens.
  await heading(page, 'Which token do you want to send?').waitFor();
  await page.getByRole('button', { name: new RegExp(`\\b${symbol}\\b`) }).click();
}

/** From the home screen to the step that asks how much. */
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
  // The title stands before the rest has loaded.
  await button(page, '1').waitFor();
}

/** From the home screen to the last step, which waits for a yes. */
export async function preparePayment(
  page: Page,
  { amount = '1.5', ...transfer }: Transfer & { amount?: string } = {},
): Promise<void> {
  await chooseRecipient(page, transfer);
  await page.keyboard.type(amount);
  await button(page, 'Preview').click();
}
