/*
 * Follows a custom token through the wallet: adding it by its address, paying with it, hiding,
 * finding and removing it, and keeping a token found by a search. Before each test the sandbox
 * gets a token with a balance of 50 for Alice. The first and the last test reload the wallet
 * between steps, so what they find afterwards must have been stored. The form has to accept what
 * the contract confirms and refuse the rest.
 */
import type { Page } from '@playwright/test';
import { ALICE, BOB } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import { button, heading, holdBack, unlock } from './onScreen.ts';
import { preparePayment } from './payment.ts';

test.use({ device: 'pin' });

const KESTREL = 2020;
const ADDRESS = '0xabcdef0000000000000000000000000000000001';
/**
 * Seven decimals differ from the 18 that a test types in, so the form's value shows whether it
 * came from the contract.
 */
const OWN = { address: ADDRESS, name: 'Reed Points', symbol: 'REED', decimals: 7 };

const rows = (page: Page) => page.getByRole('listitem').filter({ hasText: 'REED' });
const toggle = (page: Page) => page.getByRole('switch', { name: 'REED' });
const search = (page: Page) => page.getByRole('textbox', { name: 'Search or add token' });
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

test.beforeEach(async ({ sandbox }) => {
  await sandbox.addTokens(KESTREL, [{ ...OWN, balances: { [ALICE]: '50' } }]);
});

async function openForm(page: Page) {
  await unlock(page);
  await button(page, 'Manage tokens').click();
  await button(page, 'Add custom token').click();
  await heading(page, 'Add Custom Token').waitFor();
}

/**
 * A reload drops what the page holds in memory, so that later checks see the stored state.
 */
async function reopen(page: Page) {
  await page.reload();
  await unlock(page);
}

test('a token that no server lists can be added, sent, hidden, found again and removed', async ({
  wallet,
}) => {
  await openForm(wallet);
  await field(wallet, 'Address').fill(ADDRESS);
  // The address is complete when the field loses the focus; the decimals and the symbol are then
  // expected without being typed.
  await field(wallet, 'Address').blur();
  await expect(field(wallet, 'Decimals')).toHaveValue('7');
  await expect(field(wallet, 'Symbol')).toHaveValue('REED');
  await button(wallet, 'Import').click();
  await expect(rows(wallet)).toContainText('50');

  await reopen(wallet);
  await expect(rows(wallet)).toContainText('50');
  await preparePayment(wallet, { symbol: 'REED', recipient: BOB, amount: '1.25' });
  await button(wallet, 'Confirm').click();
  await expect(wallet.getByText('-1.25 REED')).toBeVisible();

  await reopen(wallet);
  // 50 - 1.25 = 48.75.
  await expect(rows(wallet)).toContainText('48.75');
  await button(wallet, 'Manage tokens').click();
  await toggle(wallet).click();
  await expect(toggle(wallet)).not.toBeChecked();

  await reopen(wallet);
  // An empty list would also contain no REED. Waiting for some other token first makes the next
  // check meaningful.
  await expect(wallet.getByRole('listitem').first()).toBeVisible();
  await expect(rows(wallet)).toHaveCount(0);
  await button(wallet, 'Manage tokens').click();
  // The leading space must be ignored, and the text matches the token's name, not its symbol. A
  // hidden token must still be found.
  await search(wallet).fill(' Reed P');
  await expect(wallet.getByRole('switch')).toHaveCount(1);
  await expect(toggle(wallet)).not.toBeChecked();
  await button(wallet, 'Edit').click();
  await button(wallet, 'Remove REED').click();
  await button(wallet, 'Remove').click();
  await expect(wallet.getByText('No result found.')).toBeVisible();

  await reopen(wallet);
  await button(wallet, 'Manage tokens').click();
  // Waits for the list to load, since the absence of a switch would prove nothing before.
  await expect(wallet.getByRole('switch').first()).toBeVisible();
  await expect(toggle(wallet)).toHaveCount(0);
});

test('an address without a token and decimals that the contract denies are refused', async ({
  wallet,
}) => {
  await openForm(wallet);
  // Bob's address stands for one without a token contract. Decimals that are typed in don't make
  // it acceptable.
  await field(wallet, 'Address').fill(BOB);
  await field(wallet, 'Decimals').fill('18');
  await expect(wallet.getByText('Token address is invalid')).toBeVisible();
  await expect(button(wallet, 'Import')).toBeDisabled();

  await field(wallet, 'Address').fill(ADDRESS);
  await field(wallet, 'Address').blur();
  await expect(field(wallet, 'Decimals')).toHaveValue('7');
  // Overwrites the 7 read from the contract. The button can be pressed, and the import itself has
  // to notice the contradiction.
  await field(wallet, 'Decimals').fill('18');
  await button(wallet, 'Import').click();
  await expect(wallet.getByText('The decimals of this token are 7')).toBeVisible();
  await expect(heading(wallet, 'Add Custom Token')).toBeVisible();

  // "0007" on a Persian keyboard.
  await field(wallet, 'Decimals').fill('۰۰۰۷');
  // Digits of another script and leading zeros must count as the number 7, which the contract
  // confirms.
  await button(wallet, 'Import').click();
  await expect(rows(wallet)).toContainText('50');
});

test.describe('a server that is slow and then fails', () => {
  test.use({ expectedErrors: [/status of 500/] });
  test('only the newest search is shown, a failed one can be repeated, and a found token can be kept', async ({
    wallet,
    sandbox,
  }) => {
    const path = '/manager/proxy/v3/public/tokens/search';
    const found = wallet.getByRole('switch', { name: 'SSK' });
    const kept = wallet.getByRole('listitem').filter({ hasText: 'SSK' });
    await unlock(wallet);
    await button(wallet, 'Manage tokens').click();
    const answerFirst = await holdBack(wallet, /pattern=robin/);
    const overtaken = wallet.waitForResponse(/pattern=robin/);
    // Makes sure that the older search is waiting for its answer before the newer one starts.
    await Promise.all([wallet.waitForRequest(/pattern=robin/), search(wallet).fill('robin')]);
    // A single failure: it meets the search for "siskin", and the repeated request succeeds.
    await sandbox.addFault(path, { status: 500, times: 1 });
    await search(wallet).fill('siskin');
    await button(wallet, 'Try again').click();
    await expect(found).not.toBeChecked();
    answerFirst();
    await overtaken;
    // The older answer has arrived by now. Had it replaced the list, the found token could no
    // longer be switched on.
    await found.click();
    await expect(wallet.getByRole('switch')).toHaveCount(1);

    await button(wallet, 'Back').click();
    await expect(kept).toBeVisible();
    await reopen(wallet);
    await expect(kept).toBeVisible();
  });
});
