import { type Log, type TransactionReceipt, zeroPadValue } from 'ethers';
import { CurrencyAmount } from '../amounts/CurrencyAmount';
import { erc20 } from '../erc20';
import type { DexQuote, SwappedAmounts } from '../types';

const TRANSFER = erc20.getEvent('Transfer')?.topicHash;
const NUMBER = /^0x[\da-f]{64}$/i;

/**
 * What a mined swap has taken and given; nothing where the logs don't show it of a token. Coins leave no log: of them
 * the quoted amount is told. Nor does wrapping them, which is one for one.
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

/** By how much a log says that the owner has more of its token. */
function getChange({ topics: [kind, from, to], data }: Log, owner: string): bigint {
  if (kind !== TRANSFER || !NUMBER.test(data)) return 0n;
  const own = zeroPadValue(owner, 32).toLowerCase();
  return (to === own ? BigInt(data) : 0n) - (from === own ? BigInt(data) : 0n);
}
