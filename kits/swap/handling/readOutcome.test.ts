/*
 * Feeds hand-made transfer logs to `readOutcome` and compares the amounts it finds with the quoted
 * ones. The token sold has logs, while the coin bought has none and keeps its quoted amount.
 */
import { type Log, toBeHex, zeroPadValue } from 'ethers';
import { craftCurrency } from '../amounts/Currency';
import { CurrencyAmount } from '../amounts/CurrencyAmount';
import { erc20 } from '../erc20';
import type { DexQuoteParams } from '../types';
import { readOutcome } from './readOutcome';

const OWNER = `0x${'a1'.repeat(20)}`;
const OTHER = `0x${'b2'.repeat(20)}`;
const kel = craftCurrency(2020, '0x0000000000000000000000000000000000000000', 18, 'KEL');
const usd = craftCurrency(2020, `0x${'c3'.repeat(20)}`, 6, 'FUSD');
/**
 * The quoted 100 differs from the 900 in the first log, so the result shows which of them was
 * used.
 */
const amounts = { tokenIn: new CurrencyAmount(usd, 100), tokenOut: new CurrencyAmount(kel, 50) };

const move = (from: string, to: string, value: number) => {
  const topics = [
    erc20.getEvent('Transfer')?.topicHash,
    zeroPadValue(from, 32),
    zeroPadValue(to, 32),
  ];
  return { address: `0x${'c3'.repeat(20)}`, topics, data: toBeHex(value, 32) } as unknown as Log;
};

// A payment of 900 changes the balance by -900, which counts as 900 paid. Receiving 5 counts as -5
// paid, so there is no outcome.
test.each([
  ['more paid than quoted', [move(OWNER, OTHER, 900)], undefined, 900n],
  ['no transfer of the account', [move(OTHER, OTHER, 100)], undefined, undefined],
  ['only a transfer to the account', [move(OTHER, OWNER, 5)], undefined, undefined],
  ['nothing because it unwraps a coin', [], 'unwrap', 100n],
] as const)('reads the amounts of a swap whose logs show %s', (_what, logs, wrapInfo, paid) => {
  const params = { account: OWNER } as DexQuoteParams;
  const outcome = readOutcome({ params, amounts, wrapInfo }, { logs });
  expect(outcome?.amountIn.quotient).toBe(paid);
  // One missing amount makes the whole outcome `undefined`.
  expect(outcome?.amountOut.quotient).toBe(paid && 50n);
});
