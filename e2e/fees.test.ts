/*
 * Checks that the fee a user sees is the fee that is sent. Both tests prepare a payment with
 * `previewSend`, change its fee in the editor and confirm it, then read the transaction back from
 * the node. The edited one is found in the pool, because its nonce leaves a gap, and the one with
 * a chosen speed in the latest block.
 */
import type { Page } from '@playwright/test';
import { CROESUS, CROESUS_MNEMONIC } from '../sandbox/chains/croesus.ts';
import { expect, test } from './fixtures.ts';
import { button, heading, unlock } from './onScreen.ts';
import { preparePayment } from './payment.ts';
import { pageUrl } from './startWorld.ts';

test.use({ device: 'pin', phrase: CROESUS_MNEMONIC });

const speed = (page: Page) => page.getByRole('button', { name: /^Speed/ });
const tab = (page: Page, name: string) => page.getByRole('tab', { name });
const field = (page: Page, name: string) => page.getByRole('textbox', { name });
const editor = (page: Page) => page.getByRole('dialog', { name: 'Edit Transaction' });

/** Prepares a payment up to its preview, with two networks enabled. */
async function previewSend(page: Page, symbol: string) {
  await page.goto(pageUrl('services'));
  await unlock(page);
  // Enables both networks before the payment is prepared, since the cases pay with coins of either
  // one.
  await page.evaluate(() => {
    const { store, updateActiveNetworks } = globalThis.walletServices;
    return store.dispatch(updateActiveNetworks({ activeChainConfigIds: ['2020', '1'] }));
  });
  await preparePayment(page, { symbol });
}

async function fill(page: Page, values: Record<string, string>) {
  for (const [name, value] of Object.entries(values)) await field(page, name).fill(value);
}

const hex = (value: number) => `0x${value.toString(16)}`;
/**
 * Higher than the account's next nonce, which is 0, so the node queues the transaction instead of
 * mining it.
 */
const NONCE = 3;

// The fee is the price times the gas limit of 30000: 4.000000001 gwei gives 0.00012000000003 KEL.
// For the other case the base fee and the tip add up to 5.5 gwei, which gives 0.000165 ETH and is
// sent as `maxFeePerGas`. The tip is typed with a comma, which must count as a decimal point.
for (const { kind, chainId, symbol, fees, fee, sent } of [
  {
    kind: 'a gas price',
    chainId: 2020,
    symbol: 'KEL',
    fees: { 'Gas Price': '4.000000001' },
    fee: '0.00012000000003 KEL',
    sent: { type: '0x0', gasPrice: hex(4_000_000_001) },
  },
  {
    kind: 'a max fee, a priority fee',
    chainId: 1,
    symbol: 'ETH',
    fees: { 'Max Base Fee': '5', 'Miner Tip': '0,5' },
    fee: '0.000165 ETH',
    sent: {
      type: '0x2',
      maxFeePerGas: hex(5_500_000_000),
      maxPriorityFeePerGas: hex(500_000_000),
    },
  },
]) {
  test(`${kind}, a gas limit and a nonce are sent as edited`, async ({ page, sandbox }) => {
    await previewSend(page, symbol);
    await speed(page).click();
    await fill(page, { ...fees, 'Gas Limit': '30000' });
    await button(page, 'Edit').click();
    await expect(field(page, 'Nonce')).toBeFocused();
    await fill(page, { Nonce: `${NONCE}` });
    await expect(editor(page).getByText(fee)).toBeVisible();
    await button(page, 'Done').click();
    await expect(speed(page)).toHaveAccessibleName('Speed: Custom');

    // Edits that are closed without "Done" are discarded.
    await speed(page).click();
    await expect(field(page, 'Gas Limit')).toHaveValue('30000');
    // A limit of 0 must block "Done", so the editor can only be closed, and the saved 30000 has to
    // come back.
    await fill(page, { 'Gas Limit': '0' });
    await expect(button(page, 'Done')).toBeDisabled();
    await button(page, 'Close').click();
    await speed(page).click();
    await expect(field(page, 'Gas Limit')).toHaveValue('30000');
    await expect(field(page, 'Nonce')).toHaveValue(`${NONCE}`);
    await button(page, 'Close').click();

    await button(page, 'Confirm').click();
    await heading(page, 'Activity').waitFor();
    // The transaction waits in the node's pool until the nonces before it are used.
    const { queued } = (await sandbox.rpc(chainId, 'txpool_content')) as {
      queued: Record<string, Record<string, object>>;
    };
    // The pool is keyed by the address in lower case, then by nonce.
    expect(queued[CROESUS.toLowerCase()]?.[NONCE]).toMatchObject({ ...sent, gas: hex(30_000) });
  });
}

test('a payment is sent at the fee that the chosen speed shows', async ({ page, sandbox }) => {
  await previewSend(page, 'KEL');
  await speed(page).click();
  await tab(page, 'FAST').click();
  await expect(tab(page, 'FAST')).toHaveAttribute('aria-selected', 'true');
  // Read from the editor rather than fixed, so the test holds for whatever price the speed offers.
  const gwei = Number(await field(page, 'Gas Price').inputValue());
  await button(page, 'Done').click();
  await expect(speed(page)).toHaveAccessibleName('Speed: High Priority');
  await button(page, 'Confirm').click();
  await heading(page, 'Activity').waitFor();
  const block = await sandbox.rpc(2020, 'eth_getBlockByNumber', 'latest', true);
  // The list must match in length too, so the block may hold this one transaction only. 21,000 is
  // the gas that a plain transfer of coins uses.
  expect(block).toMatchObject({
    transactions: [{ gasPrice: hex(gwei * 1e9), gas: hex(21_000), nonce: '0x0' }],
  });
});
