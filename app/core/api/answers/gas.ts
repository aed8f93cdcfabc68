import { z } from 'zod';
import { optional } from './fields';

export const FeeLevel = { LOW: 'low', MEDIUM: 'medium', HIGH: 'high' } as const;
export type FeeLevel = (typeof FeeLevel)[keyof typeof FeeLevel];

/** Wei as decimal text. */
const $wei = z.string().regex(/^\d+$/);

const $fees = optional(
  z.object({
    gas_price: optional($wei),
    max_fee_per_gas: optional($wei),
    max_priority_fee_per_gas: optional($wei),
  }),
);

/** "legacy" fees are gas prices, all others have a cap and a tip. */
export const $gasSuggestion = z.object({
  type: optional(z.string()),
  [FeeLevel.LOW]: $fees,
  [FeeLevel.MEDIUM]: $fees,
  [FeeLevel.HIGH]: $fees,
  base_fee_per_gas: optional($wei),
});

export type GasSuggestion = z.output<typeof $gasSuggestion>;
