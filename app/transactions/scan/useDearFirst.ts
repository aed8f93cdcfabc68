import { safeNumber } from 'app/amounts/safeNumber';
import { findHeldToken } from 'app/holdings/tokens/findHeldToken';
import { BigNumber } from 'bignumber.js';
import { useState } from 'react';

interface Entry {
  /** In the smallest unit. */
  amount?: BigNumber.Value;
  asset: { address: string; isKnown: boolean };
}

/**
 * Any number of worthless things may stand around a dear one. So what the wallet knows comes first, by what the
 * account would lose. Prices that change later move nothing under a finger.
 */
export function useDearFirst<Item extends Entry>(chainId: number, items: readonly Item[]): Item[] {
  const key = items.map(({ amount, asset }) => [asset.address, amount, asset.isKnown]).join();
  const [known, setKnown] = useState<{ key: string; order: number[] }>();
  const order = known?.key === key ? known.order : rank(chainId, items);
  if (known?.key !== key) setKnown({ key, order });
  return order.flatMap(index => items[index] ?? []);
}

const rank = (chainId: number, items: readonly Entry[]): number[] =>
  items
    .map((item, index) => ({ index, isKnown: item.asset.isKnown, worth: findWorth(chainId, item) }))
    .sort((a, b) => Number(b.isKnown) - Number(a.isKnown) || b.worth - a.worth)
    .map(({ index }) => index);

/** In dollars, for no more than the account has. Nothing without a price. */
function findWorth(chainId: number, { amount, asset }: Entry): number {
  const { exchange, decimals = 0, rawBalance } = findHeldToken(chainId, asset.address) ?? {};
  const taken = BigNumber.min(safeNumber(amount).abs(), safeNumber(rawBalance));
  return (
    taken
      .shiftedBy(-decimals)
      .times(exchange?.usdPrice ?? 0)
      .toNumber() || 0
  );
}
