/*
 * Adds two swap endpoints to the shared wallet API: a paged token list and the balances of an
 * account. The list comes over HTTP and is validated before it is cached, while balances are read
 * through `Dex`.
 */
import { $safeArray } from 'app/core/api/fields';
import { toQueryError } from 'app/core/api/toQueryError';
import { createWalletApiBuilder, walletManagerApi } from 'app/core/api/walletManagerApi';
import { AN_HOUR, ONE_SECOND } from 'app/design-system/time/durations';
import type { Currency, CurrencyAmount } from 'kits/swap';
import { z } from 'zod';
import type { AskedNetwork } from './customNodeUrl';
import { Dex } from './Dex';
import { $dexToken, type DexToken } from './dexToken';

interface TokenListQuery {
  chainId: number;
  /** A part of the name, the symbol or the address. */
  query?: string;
}

interface TokenPage {
  page: number;
  pageSize: number;
}

interface TokenListPage {
  ids: string[];
  entities: Partial<Record<string, DexToken>>;
  /** How many tokens there are on all pages. */
  total?: number;
}

/**
 * Malformed pagination becomes `undefined` instead of failing the whole answer, so only the total
 * is lost. The tokens stay unchecked here, because `$safeArray` parses them with `$dexToken`
 * later.
 */
const $answer = z.object({
  data: z
    .object({
      tokens: z.unknown(),
      pagination: z.object({ total: z.number() }).partial().nullish().catch(undefined),
    })
    .nullish(),
});

function transformSwapTokenList(answer: unknown): TokenListPage {
  const { data } = $answer.parse(answer);
  const tokens = $safeArray(data?.tokens, $dexToken);
  return {
    ids: tokens.map(({ proxyId }) => proxyId),
    entities: Object.fromEntries(tokens.map(token => [token.proxyId, token])),
    total: data?.pagination?.total,
  };
}

export interface BalanceQuery extends AskedNetwork {
  chainId: number;
  account: string;
  tokens: Currency[];
}

export const dexApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** The tokens that can be swapped on a chain. */
    dexTokenList: createWalletApiBuilder.infiniteQuery<TokenListPage, TokenListQuery, TokenPage>({
      // The first page is fetched when the app starts, and the swap screens look up tokens in it.
      keepUnusedDataFor: AN_HOUR / ONE_SECOND,
      infiniteQueryOptions: {
        initialPageParam: { page: 1, pageSize: 25 },
        // With a total of 60 and 25 per page, page 2 covers 50 and asks for page 3, which covers
        // 75 and ends the list. Without a total, loading goes on until a page is empty. An empty
        // page also ends it when the total promises more, which prevents endless requests.
        getNextPageParam: ({ ids, total }, _pages, { page, pageSize }) =>
          ids.length === 0 || (total !== undefined && page * pageSize >= total)
            ? undefined
            : { page: page + 1, pageSize },
      },
      // A missing query and an empty one share a cache entry, such as `dexTokenList$2020$` for
      // chain 2020.
      serializeQueryArgs: ({ endpointName, queryArgs: { chainId, query = '' } }) =>
        [endpointName, chainId, query].join('$'),
      query: ({ queryArg: { chainId, query }, pageParam }) => ({
        url: '/proxy/v3/public/swap/tokens',
        params: { chainId, query, ...pageParam },
      }),
      transformResponse: transformSwapTokenList,
    }),

    /** The balances of an account, by token address. */
    dexBalance: build.query<Partial<Record<string, CurrencyAmount>>, BalanceQuery>({
      // `customNodeUrl` isn't read here. It only separates the cache entries, and `Dex` picks the
      // provider by chain ID.
      queryFn: async ({ chainId, account, tokens }) => {
        try {
          return { data: await Dex.balanceOf(chainId, account, tokens) };
        } catch (error) {
          // RTK Query expects a `queryFn` to return its error rather than throw it.
          return { error: toQueryError(error) };
        }
      },
    }),
  }),
});

export const { useDexTokenListInfiniteQuery } = dexApi;
