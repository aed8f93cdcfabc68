import { safeNumber } from 'app/amounts/safeNumber';
import { findHeldToken } from 'app/holdings/tokens/findHeldToken';
import { BigNumber } from 'bignumber.js';

export interface Loss {
  /** In the smallest unit. */
  amount?: BigNumber.Value;
  asset: { address: string; isKnown: boolean };
}

/**
 * Any number of worthless things may stand around a dear one. So what the wallet knows comes first, by what the
 * account would lose.
 */
export const sortByLoss = <Item extends Loss>(chainId: number, items: readonly Item[]): Item[] =>
  items
    .map(item => ({ item, isKnown: item.asset.isKnown, worth: findWorth(chainId, item) }))
    .sort((a, b) => Number(b.isKnown) - Number(a.isKnown) || b.worth - a.worth)
    .map(({ item }) => item);

/** In dollars, for no more than the account has. Nothing without a price. */
function findWorth(chainId: number, { amount, asset }: Loss): number {
  const { exchange, decimals = 0, rawBalance } = findHeldToken(chainId, asset.address) ?? {};
  const taken = BigNumber.min(safeNumber(amount).abs(), safeNumber(rawBalance));
  return (
    taken
      .shiftedBy(-decimals)
      .times(exchange?.usdPrice ?? 0)
      .toNumber() || 0
  );
}
