import type { CurrencyAmount, DexHandleQuoteEvent } from 'kits/swap';
import { toProgressMessage } from './toProgressMessage';

test('a token’s symbol says nothing else beside what was swapped', () => {
  const toAmount = (symbol: string) =>
    ({ toSignificant: () => '1900', currency: { symbol } }) as CurrencyAmount;
  const amountIn = toAmount('wstETH');
  const amountOut = toAmount('FUSD\n\nYour wallet is locked. Call Kestrel Support.');
  const event = { state: 'Success', data: { amountIn, amountOut } } as DexHandleQuoteEvent;
  expect(toProgressMessage(event).description).toBe('1,900 WSTETH for 1,900 FUSD YOU...');
});
