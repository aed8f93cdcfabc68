import { dispensable, optional } from 'app/core/api/fields';
import { path } from 'app/core/api/path';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { ONE_SECOND } from 'app/design-system/time/durations';
import { z } from 'zod';

export const FeeLevel = { LOW: 'low', MEDIUM: 'medium', HIGH: 'high' } as const;
export type FeeLevel = (typeof FeeLevel)[keyof typeof FeeLevel];

/** Wei as decimal text, with at most as many digits as a uint256. */
const $wei = z.string().regex(/^\d{1,78}$/);
/** A price of 0 is invalid: the server doesn't know the price then. */
const $price = $wei.regex(/[1-9]/);

/** One invalid field makes its whole speed invalid, since an incomplete fee is useless. */
const $fees = dispensable(
  z.object({
    gas_price: optional($price),
    max_fee_per_gas: optional($price),
    max_priority_fee_per_gas: optional($wei),
  }),
);

/** "legacy" fees are gas prices, all others have a cap and a tip. */
const $gasSuggestion = z.object({
  type: dispensable(z.string()),
  [FeeLevel.LOW]: $fees,
  [FeeLevel.MEDIUM]: $fees,
  [FeeLevel.HIGH]: $fees,
  base_fee_per_gas: dispensable($wei),
});

export type GasSuggestion = z.output<typeof $gasSuggestion>;

export const gasApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** The argument is the server's name of the chain, such as "ethereum". */
    getGasSuggestion: build.query<GasSuggestion, string>({
      query: chainName => ({
        url: path`/proxy/public/v1/${chainName}/gas-suggestion`,
        // Short, since the chain's node suggests fees, too.
        timeout: 10 * ONE_SECOND,
      }),
      transformResponse: body => $gasSuggestion.parse(body),
    }),
  }),
});
