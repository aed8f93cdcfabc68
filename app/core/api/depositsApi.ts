/*
 * Adds queries to the shared `walletManagerApi` for the user's location and for what Coinbase
 * offers in a country. Schemas check the answers with `parse`, which throws, so a body of another
 * form ends as an error and not as data.
 */
import { $buyOptions, $location, type CoinbaseBuyOptions, type Location } from './answers/deposits';
import { path } from './path';
import { walletManagerApi } from './walletManagerApi';

export const depositsApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** Where the user is; never kept. */
    getLocation: build.query<Location, void>({
      query: () => '/wallet-manager/v2/public/location',
      transformResponse: body => $location.parse(body),
      keepUnusedDataFor: 0,
    }),
    getCoinbaseBuyOptions: build.query<CoinbaseBuyOptions, { country: string }>({
      query: ({ country }) => path`/proxy/public/v1/coinbase/get-buy-options?country=${country}`,
      transformResponse: body => $buyOptions.parse(body),
    }),
  }),
});

/**
 * The lazy hooks send nothing until their trigger is called.
 */
export const { useGetLocationQuery, useLazyGetLocationQuery, useLazyGetCoinbaseBuyOptionsQuery } =
  depositsApi;
