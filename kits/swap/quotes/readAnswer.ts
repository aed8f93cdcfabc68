import { z } from 'zod';

// No uint256 has more than 78 digits.
const $units = z
  .string()
  .regex(/^\d{1,78}$/)
  .transform(BigInt);
const $address = z
  .string()
  .regex(/^0x[0-9a-fA-F]{40}$/)
  .toLowerCase();
const $dollars = z.number().nonnegative().nullish();

/** Nobody reads more quotes, and they would freeze the screen. */
const MOST_OFFERS = 50;

const $way = z.union([
  z.object({
    protocol: z.literal('proxy'),
    transaction: z.object({
      to: $address,
      data: z.string().regex(/^0x([0-9a-fA-F]{2})+$/),
      value: $units,
      spender: $address,
    }),
  }),
  z.object({
    protocol: z.literal('universal'),
    pools: z
      .object({
        router: $address,
        tokens: z.array($address).min(2).max(6),
        fees: z.array(z.int().min(0).max(1_000_000)),
      })
      .refine(({ tokens, fees }) => tokens.length === fees.length + 1)
      .optional(),
  }),
]);

export const $servedQuote = z.object({
  quote_id: z.string().min(1),
  pair_id: z.string().min(1),
  provider: z.string(),
  amount_in: $units,
  amount_out: $units,
  amount_in_usd: $dollars,
  amount_out_usd: $dollars,
  /** A share: 0.01 is one per cent. */
  price_impact: z.number().nullish(),
  gas: $units,
  logo_uri: z.string().nullish(),
  fee: z
    .object({
      total_usd: z.number(),
      allocation: z.array(z.object({ type: z.string(), amount_usd: z.number() })).nullish(),
    })
    .nullish(),
  way: $way,
});

export type ServedQuote = z.output<typeof $servedQuote>;

export const $quotesAnswer = z.object({
  data: z.object({
    coin: z.object({ symbol: z.string(), price_usd: $dollars }),
    quotes: z.array(z.unknown()).transform(quotes => quotes.slice(0, MOST_OFFERS)),
  }),
});

export type ServedCoin = z.output<typeof $quotesAnswer>['data']['coin'];
