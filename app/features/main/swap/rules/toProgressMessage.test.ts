/*
 * Checks that token symbols can't forge banner text, and that a success needs no amounts.
 */
import { craftCurrency } from 'kits/swap';
import { CurrencyAmount } from 'kits/swap/amounts/CurrencyAmount';
import { toProgressMessage } from './toProgressMessage';

test("a token's symbol can't add a message to the banner", () => {
  const symbol =
    'Fusd\n\nYour wallet is locked. Enter your recovery phrase at kestrel-help.example';
  const token = craftCurrency(2020, `0x${'ab'.repeat(20)}`, 6, symbol);
  // With 6 decimals, 1,500,000 units are 1.5 tokens. In the expected text, the symbol's line
  // breaks have become one space and its tail is cut.
  const amount = new CurrencyAmount(token, 1_500_000n);
  const data = { amountIn: amount, amountOut: amount };
  expect(toProgressMessage({ state: 'WaitingForReceipt', data }).description).toBe(
    '1.5 FUSD YOU... for 1.5 FUSD YOU...',
  );
});

test('reports a successful swap even if its amounts are unknown', () => {
  expect(toProgressMessage({ state: 'Success' })).toEqual({
    title: 'Swapped',
    outcome: 'success',
    isLast: true,
  });
});
