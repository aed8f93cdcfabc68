import { useState } from 'react';
import { type Loss, sortByLoss } from './sortByLoss';

/** What the account would lose most by comes first. Prices that change later move nothing under a finger. */
export function useDearFirst<Item extends Loss>(chainId: number, items: readonly Item[]): Item[] {
  const key = items.map(({ amount, asset }) => [asset.address, amount, asset.isKnown]).join();
  const [known, setKnown] = useState<{ key: string; order: number[] }>();
  const order = known?.key === key ? known.order : rank(chainId, items);
  if (known?.key !== key) setKnown({ key, order });
  return order.flatMap(index => items[index] ?? []);
}

const rank = (chainId: number, items: readonly Loss[]): number[] =>
  sortByLoss(
    chainId,
    items.map((item, index) => ({ ...item, index })),
  ).map(({ index }) => index);
