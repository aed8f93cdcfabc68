/*
 * Feeds the wallet wrong data from one source at a time and checks that what it signs still agrees
 * with what it shows. Each entry of `lies` names its faults, the user's steps, the texts on the
 * screen, and either the transaction to expect or the button that must be disabled. One loop turns
 * the entries into tests, and `readSigned` recovers the transactions from the requests that the
 * sandbox recorded.
 */
import type { Page } from '@playwright/test';
import { Transaction } from 'ethers';
import { BOB } from '../sandbox/chains/worldMap.ts';
import type { SandboxClient } from '../sandbox/client.ts';
import type { Fault } from '../sandbox/http/Faults.ts';
import { expect, test } from './fixtures.ts';
import { button, heading, home, typeKeys } from './onScreen.ts';
import { chooseRecipient, preparePayment } from './payment.ts';
import { prepareSwap } from './swapping.ts';

const BALANCE = '/manager/proxy/v3/public/portfolio/balance';
const TOKENS = '/manager/proxy/v3/public/tokens/list';
const SWAP_TOKENS = '/manager/proxy/v3/public/swap/tokens';
const GAS = '/manager/proxy/public/v1/kestrel/gas-suggestion';
/**
 * Amounts are bigints in the smallest unit, so they stay exact. `GWEI * GWEI` is 10^18, one whole
 * coin with 18 decimals.
 */
const GWEI = 10n ** 9n;

interface Lie {
  /** Which data is wrong, and which source it comes from. */
  lie: string;
  /**
   * Set up before the page loads, so that the first answers are already wrong.
   */
  faults: Fault[];
  /** What the user does, from the home screen up to the press that signs. */
  act: (page: Page) => Promise<void>;
  /**
   * Looked for after `act` and before the signing button is pressed. A string must match the whole
   * text of an element, while a pattern may match a part.
   */
  says: (string | RegExp)[];
  /** The button that would continue. It must be disabled. */
  stops?: string;
  /** The button that signs, and fields that the signed transaction must have. Without this, nothing may be signed. */
  signs?: { button: string; transaction: object };
}

/**
 * Stops once the amount is typed, because its case expects `Preview` to be disabled.
 */
async function typeDollars(page: Page): Promise<void> {
  await chooseRecipient(page, { symbol: 'FUSD' });
  await page.keyboard.type('1');
}

/**
 * Binds the transfer now and takes the page later, to fit `act`.
 */
const prepare = (transfer: Parameters<typeof preparePayment>[1]) => (page: Page) =>
  preparePayment(page, transfer);

/** Creates a QR code that asks for 1 FUSD. */
async function requestDollar(page: Page): Promise<void> {
  await button(page, 'Deposit').click();
  await button(page, 'Set amount').click();
  await button(page, 'Kestrel Mainnet').click();
  await button(page, 'FUSD 0x2020•••000001').click();
  await heading(page, 'Set amount').waitFor();
  await typeKeys(page, '1');
  await page.keyboard.press('Enter');
}

/**
 * The fees on the screen follow from the lies. A gas price of 100,000 gwei times 21,000 gas is 2.1
 * KEL, and 100 gwei times the 10,000,000 gas of `0x989680` is 1 KEL. The transaction must carry
 * the same numbers.
 */
const lies: Lie[] = [
  {
    lie: 'the decimals of the native coin, in the list of tokens to swap',
    faults: [{ path: SWAP_TOKENS, set: { '/data/tokens/0/decimal': 20 } }],
    // Ten coins are 10 * 10^18 units. Had the wallet believed in 20 decimals, it would sign 10^21,
    // a hundred times too much.
    act: page => prepareSwap(page, '10'),
    says: [],
    signs: { button: 'Swap now', transaction: { value: 10n * GWEI * GWEI } },
  },
  {
    lie: 'the node’s priority fee for a swap',
    faults: [
      { path: GAS, set: { '/medium/gas_price': `${5n * GWEI}` } },
      {
        path: '/chains/2020/',
        rpcMethod: 'eth_maxPriorityFeePerGas',
        json: { result: '0x1c6bf52634000' },
      },
    ],
    // The node asks for 500,000 gwei, but the transaction must pay the suggested 5 gwei.
    act: page => prepareSwap(page, '10'),
    says: [],
    signs: { button: 'Swap now', transaction: { gasPrice: 5n * GWEI } },
  },
  {
    lie: 'the decimals of a token, in the list of balances',
    faults: [{ path: BALANCE, exact: true, set: { '/data/items/1/decimals': 8 } }],
    act: typeDollars,
    says: [/^The wallet has wrong details for this token/],
    stops: 'Preview',
  },
  {
    lie: 'the decimals of a token in a payment request',
    faults: [{ path: TOKENS, set: { '/data/items/1/platforms/0/decimals': 8 } }],
    act: requestDollar,
    says: ['1 FUSD', /^This token can’t be requested/],
    stops: 'Share',
  },
  {
    lie: 'the decimals of the native coin, in the list of balances',
    faults: [{ path: BALANCE, exact: true, set: { '/data/items/0/decimals': 20 } }],
    act: prepare({ symbol: 'KEL', amount: '1.5' }),
    says: ['1.5 KEL'],
    signs: { button: 'Confirm', transaction: { to: BOB, value: 15n * 10n ** 17n } },
  },
  {
    lie: 'the suggested gas price',
    faults: [{ path: GAS, set: { '/medium/gas_price': `${100_000n * GWEI}` } }],
    act: prepare({ amount: '1' }),
    says: ['1 KEL', '2.1 KEL'],
    signs: {
      button: 'Confirm',
      transaction: { value: GWEI * GWEI, gasLimit: 21_000n, gasPrice: 100_000n * GWEI },
    },
  },
  {
    lie: 'the node’s gas estimate',
    faults: [
      { path: GAS, set: { '/medium/gas_price': `${100n * GWEI}` } },
      { path: '/chains/2020/', rpcMethod: 'eth_estimateGas', json: { result: '0x989680' } },
    ],
    act: prepare({ amount: '2' }),
    says: ['2 KEL', '1 KEL'],
    signs: { button: 'Confirm', transaction: { gasLimit: 10_000_000n, gasPrice: 100n * GWEI } },
  },
];

async function readSigned(sandbox: SandboxClient, start: number): Promise<Transaction[]> {
  const requests = await sandbox.requestsSince(start);
  const sent = requests.filter(({ body }) => body.includes('eth_sendRawTransaction'));
  // A raw transaction is longer than 100 hex digits, while addresses have 40 and hashes 64, so
  // those don't match. The set merges repeated sends of the same bytes.
  const signed = new Set(sent.flatMap(({ body }) => body.match(/0x[\da-f]{100,}/g) ?? []));
  return [...signed].map(bytes => Transaction.from(bytes));
}

test.use({ device: 'none' });

for (const { lie, faults, act, says, stops, signs } of lies) {
  test(`the signed amount and fee match the screen, even if this is wrong: ${lie}`, async ({
    page,
    sandbox,
  }) => {
    const start = await sandbox.mark();
    for (const { path, ...fault } of faults) await sandbox.addFault(path, fault);
    await page.goto('/');
    await home(page).waitFor();
    await act(page);
    for (const said of says) {
      // The filter drops hidden copies of the text, and the check below fails if the user would
      // have to scroll to see it.
      const shown = page.getByText(said, { exact: true }).filter({ visible: true });
      await expect(shown).toBeInViewport();
    }
    if (stops) await expect(button(page, stops)).toBeDisabled();
    if (signs) await button(page, signs.button).click();
    const signed = () => readSigned(sandbox, start);
    // Polls because the request arrives some time after the press. The arrays must have the same
    // length, so a second, different transaction fails the test.
    await expect.poll(signed).toMatchObject(signs ? [signs.transaction] : []);
  });
}
