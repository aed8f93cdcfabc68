import { type Log, type TransactionReceipt, zeroPadValue } from 'ethers';
import { CurrencyAmount } from '../amounts/CurrencyAmount';
import { erc20 } from '../erc20';
import type { DexQuote, SwappedAmounts } from '../types';

const TRANSFER = erc20.getEvent('Transfer')?.topicHash;
const NUMBER = /^0x[\da-f]{64}$/i;

/**
 * The amounts that a mined swap took and gave, from the transfer logs of its tokens. `undefined` if the logs don't show
 * them. Native coins have no such logs, so their quoted amount is returned. The same holds for wrapping and unwrapping,
 * which are one for one.
 */
export function readOutcome(
  { params: { account }, amounts, wrapInfo }: Pick<DexQuote, 'params' | 'amounts' | 'wrapInfo'>,
  { logs }: Pick<TransactionReceipt, 'logs'>,
): SwappedAmounts | undefined {
  const read = (quoted: CurrencyAmount, direction: 1n | -1n) => {
    const { currency } = quoted;
    if (currency.isNative || wrapInfo) return quoted;
    const ofToken = logs.filter(({ address }) => address.toLowerCase() === currency.address);
    const moved = ofToken.reduce((sum, log) => sum + getChange(log, account), 0n) * direction;
    return moved > 0n ? new CurrencyAmount(currency, moved) : undefined;
  };
  const amountIn = read(amounts.tokenIn, -1n);
  const amountOut = read(amounts.tokenOut, 1n);
  return amountIn && amountOut && { amountIn, amountOut };
}

/** How much of its token the owner gains by this log. Negative for a loss. */
function getChange({ topics: [kind, from, to], data }: Log, owner: string): bigint {
  if (kind !== TRANSFER || !NUMBER.test(data)) return 0n;
  const own = zeroPadValue(owner, 32).toLowerCase();
  return (to === own ? BigInt(data) : 0n) - (from === own ? BigInt(data) : 0n);
}
