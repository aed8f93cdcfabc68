/*
 * Turns the server's token responses into `ProxyTokenInfo` and offers them as queries and React
 * hooks. A response is first checked for its outer shape, then the chain ID of the request is
 * written into each token, and `$proxyTokenInfo` picks the address and decimals for that chain.
 * The ID must be added before that step, since parsing requires it. Lists leave out invalid
 * tokens, whereas the lookup of a single token throws.
 */
import {
  $address,
  $decimals,
  $name,
  $safeArray,
  $validEntries,
  dispensable,
  optional,
  optionalList,
} from 'app/core/api/fields';
import { path } from 'app/core/api/path';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import BigNumber from 'bignumber.js';
import { COIN_DECIMALS } from 'kits/chains';
import { z } from 'zod';
import { craftSigId } from './craftSigId';

/**
 * A missing or invalid number becomes `undefined` and doesn't cost the whole record: `max_supply:
 * 'many'` is simply dropped.
 */
const number = dispensable(z.number());

/**
 * Only `price` is required. A quote without a valid price is left out by `$validEntries`, while
 * the quotes in other currencies stay.
 */
const $quote = z
  .object({
    price: z.number().nonnegative(),
    volume_24h: number,
    percent_change_1h: number,
    percent_change_24h: number,
    percent_change_7d: number,
    percent_change_30d: number,
    percent_change_60d: number,
    percent_change_90d: number,
    market_cap: number,
    fully_diluted_market_cap: number,
    tvl: number,
    last_updated: dispensable(z.string()),
  })
  .transform(quote => ({
    price: quote.price,
    volume24h: quote.volume_24h,
    percentChange1h: quote.percent_change_1h,
    percentChange24h: quote.percent_change_24h,
    percentChange7d: quote.percent_change_7d,
    percentChange30d: quote.percent_change_30d,
    percentChange60d: quote.percent_change_60d,
    percentChange90d: quote.percent_change_90d,
    marketCap: quote.market_cap,
    fullyDilutedMarketCap: quote.fully_diluted_market_cap,
    tvl: quote.tvl,
    lastUpdated: quote.last_updated,
  }));

/** The token's contract on one chain. */
const $platform = z.object({ chain_id: z.number(), address: $address, decimals: $decimals });

/**
 * A wrong `standard` or a missing `chain_id` invalidates the whole token. `platforms` is left
 * unchecked here, so that one bad entry can't do the same; the entries are checked one by one
 * later.
 */
const $token = z.object({
  name: dispensable($name),
  symbol: dispensable($name),
  standard: z.enum(['native', 'erc20']),
  description: dispensable(z.string()),
  max_supply: number,
  circulating_supply: number,
  total_supply: number,
  infinite_supply: dispensable(z.boolean()),
  market_cap_usd: number,
  logo: dispensable(z.string()),
  quotes: dispensable($validEntries($quote)),
  platforms: z.unknown().optional(),
  chain_id: z.number(),
});

/** The server's details of a token, with the address and decimals that it has on the requested chain. */
export const $proxyTokenInfo = $token.transform((token, context) => {
  // Invalid entries are gone before the search, so a broken entry for the chain doesn't hide a
  // valid one behind it.
  const platform = $safeArray(token.platforms, $platform).find(
    ({ chain_id }) => chain_id === token.chain_id,
  );
  // Price, volume and daily change are taken from the dollar quote alone, and are `undefined`
  // without it.
  const usd = token.quotes?.USD;
  // As in `toFungibleToken`, a contract must not pose as the native coin, whatever the response says.
  const isNative = platform ? platform.address === NativeTokenAddress : token.standard === 'native';
  // Without a platform there is no address, so `sigId` is `undefined`. `||` also replaces an empty
  // name or symbol. `toFixed` writes small prices without an exponent: 1.2e-7 becomes
  // `0.00000012`.
  return {
    sigId: platform && craftSigId(token.chain_id, platform.address, context),
    name: token.name || 'unknown',
    symbol: token.symbol || 'unknown',
    /** Empty if the token has no contract on this chain. */
    contractAddress: platform?.address ?? '',
    decimals: isNative ? COIN_DECIMALS : platform?.decimals,
    volume24hUsd: usd?.volume24h,
    marketCapUsd: token.market_cap_usd,
    chainId: token.chain_id,
    standard: isNative ? ('native' as const) : ('erc20' as const),
    isNative,
    /** US dollars as decimal text. */
    price: usd && new BigNumber(usd.price).toFixed(),
    percentChange24h: usd?.percentChange24h,
    description: token.description,
    logoUrl: token.logo ?? '',
    maxSupply: token.max_supply,
    circulatingSupply: token.circulating_supply,
    totalSupply: token.total_supply,
    infiniteSupply: token.infinite_supply,
    quotes: token.quotes ?? {},
    source: 'third-party' as const,
  };
});

/**
 * The type after the transformation, so it follows the object returned above.
 */
export type ProxyTokenInfo = z.output<typeof $proxyTokenInfo>;

const $record = z.record(z.string(), z.unknown());
/**
 * The items stay unchecked at this point, so one invalid token doesn't make the whole list fail.
 */
const $list = z.object({ data: optional(z.object({ items: optionalList(z.unknown()) })) });
const $single = z.object({ data: optional($record) });

/** Adds the requested chain's ID to each token of the response, and leaves out invalid ones. */
function getTokenListTransform(
  body: unknown,
  _meta: unknown,
  { chainId }: { chainId: number },
): ProxyTokenInfo[] {
  // A response without data or items gives an empty list, but a body that isn't an object throws.
  const items = $list.parse(body).data?.items ?? [];
  // `chain_id` comes after the spread, so the requested chain replaces any ID that the server
  // sent.
  const $item = $record.transform(item => ({ ...item, chain_id: chainId })).pipe($proxyTokenInfo);
  return $safeArray(items, $item, true);
}

/**
 * Tells an unknown token from an invalid one: missing or empty data gives `undefined`, while data
 * that doesn't fit throws and makes the query fail.
 */
function searchTokenByAddressTransform(
  body: unknown,
  _meta: unknown,
  { chainId }: { chainId: number },
): ProxyTokenInfo | undefined {
  const { data } = $single.parse(body);
  if (!data || Object.keys(data).length === 0) return undefined;
  return $proxyTokenInfo.parse({ ...data, chain_id: chainId });
}

/**
 * The endpoints join those of `walletManagerApi` and share its cache, reducer and middleware, so
 * the store needs no further setup for them.
 */
export const tokensApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    getTokenList: build.query<ProxyTokenInfo[], { chainId: number }>({
      query: ({ chainId }) => path`/proxy/v3/public/tokens/list?chain_id=${chainId}`,
      transformResponse: getTokenListTransform,
    }),
    searchTokenByPattern: build.query<ProxyTokenInfo[], { chainId: number; pattern: string }>({
      query: ({ chainId, pattern }) =>
        path`/proxy/v3/public/tokens/search?chain_id=${chainId}&pattern=${pattern}`,
      transformResponse: getTokenListTransform,
    }),
    /** `undefined` if the server doesn't know the token. */
    searchTokenByAddress: build.query<
      ProxyTokenInfo | undefined,
      { chainId: number; address: string }
    >({
      query: ({ chainId, address }) =>
        path`/proxy/v3/public/tokens?chain_id=${chainId}&address=${address}`,
      transformResponse: searchTokenByAddressTransform,
    }),
  }),
});

/**
 * The hooks' names are derived from the endpoints' names, so renaming an endpoint renames its
 * hook. Code outside React can start the same queries with `initiate`.
 */
export const { useGetTokenListQuery, useSearchTokenByPatternQuery, useSearchTokenByAddressQuery } =
  tokensApi;
