import { z } from 'zod';
import { optional, optionalList } from './fields';
import { $safeArray } from './safeArray';

export const $location = z.object({
  country: optional(z.string()),
  currency_code: optional(z.string()),
});

export type Location = z.output<typeof $location>;

const $purchaseCurrency = z.object({
  symbol: z.string(),
  networks: z.array(z.object({ chain_id: z.string(), contract_address: z.string() })),
});

export interface CoinbaseBuyOptions {
  purchase_currencies: z.output<typeof $purchaseCurrency>[];
}

export function transformBuyOptions(body: unknown): CoinbaseBuyOptions {
  const { purchase_currencies } = z
    .object({ purchase_currencies: optionalList(z.unknown()) })
    .parse(body);
  return { purchase_currencies: $safeArray(purchase_currencies, $purchaseCurrency, true) };
}
