/*
 * Adds two queries to the wallet server's API and parses each answer with a schema before it
 * reaches the cache. The Coinbase loader uses them in turn: the buy options give symbols and
 * contracts, and the search then finds the tokens for those contracts.
 */
import { $optionalValidItems, $validItems, optional } from 'app/core/api/fields';
import { path } from 'app/core/api/path';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { z } from 'zod';

/**
 * `chain_id` is text, so the loader compares it with `String(chainId)`.
 */
const $purchaseCurrency = z.object({
  symbol: z.string(),
  networks: $validItems(z.object({ chain_id: z.string(), contract_address: z.string() })),
});

const $buyOptions = z.object({
  purchase_currencies: $optionalValidItems($purchaseCurrency),
});

type CoinbaseBuyOptions = z.output<typeof $buyOptions>;

const $contractToken = z.object({
  name: z.string(),
  symbol: z.string(),
  logo: optional(z.string()),
  contract_addresses: $validItems(z.object({ chain_name: z.string(), address: z.string() })),
});

type ContractToken = z.output<typeof $contractToken>;

interface ContractSearch {
  contract_addresses: { address: string; chain_name: string }[];
}

/** Coinbase's offers, and the details of tokens by their contracts. */
export const depositsApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    getCoinbaseBuyOptions: build.query<CoinbaseBuyOptions, { country: string }>({
      query: ({ country }) => path`/proxy/public/v1/coinbase/get-buy-options?country=${country}`,
      // `parse` throws on a body of the wrong shape, so the request fails instead of caching it.
      transformResponse: body => $buyOptions.parse(body),
    }),
    searchTokenByMultiContract: build.query<ContractToken[], ContractSearch>({
      // A query although it is a POST: it only reads, and the contracts travel in the body.
      query: body => ({ url: '/proxy/public/v1/tokens/search', method: 'POST', body }),
      transformResponse: body => $validItems($contractToken).parse(body),
      providesTags: ['TokenInfo'],
    }),
  }),
});

export const { useLazyGetCoinbaseBuyOptionsQuery } = depositsApi;
