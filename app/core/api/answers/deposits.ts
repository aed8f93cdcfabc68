/*
 * Describes with zod the answers about a user's location and the currencies on sale, and derives
 * their types from the schemas.
 */
import { z } from 'zod';
import { optional } from './fields';
import { $optionalValidItems } from './safeArray';

export const $location = z.object({
  country: optional(z.string()),
  currency_code: optional(z.string()),
});

export type Location = z.output<typeof $location>;

/**
 * `chain_id` must be text: a number fails the check.
 */
const $purchaseCurrency = z.object({
  symbol: z.string(),
  networks: z.array(z.object({ chain_id: z.string(), contract_address: z.string() })),
});

export const $buyOptions = z.object({
  purchase_currencies: $optionalValidItems($purchaseCurrency),
});

export type CoinbaseBuyOptions = z.output<typeof $buyOptions>;
