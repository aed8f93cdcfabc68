import { path } from 'app/core/api/path';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { type PriceChart, transformPriceChart } from './priceChart';
import type { ProxyTokenInfo } from './tokenInfo';
import {
  $contractTokens,
  type ContractToken,
  getTokenListTransform,
  searchTokenByAddressTransform,
  searchTokenByPatternTransform,
} from './tokens';

interface ContractSearch {
  contract_addresses: { address: string; chain_name: string }[];
}

interface PriceChartQuery {
  chainId: number;
  address: string;
  timeRange: string;
}

export const tokensApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    getTokenList: build.query<ProxyTokenInfo[], { chainId: number }>({
      query: ({ chainId }) => path`/proxy/v3/public/tokens/list?chain_id=${chainId}`,
      transformResponse: getTokenListTransform,
    }),
    searchTokenByPattern: build.query<ProxyTokenInfo[], { chainId: number; pattern: string }>({
      query: ({ chainId, pattern }) =>
        path`/proxy/v3/public/tokens/search?chain_id=${chainId}&pattern=${pattern}`,
      transformResponse: searchTokenByPatternTransform,
    }),
    /** Nothing when the server doesn't know the token. */
    searchTokenByAddress: build.query<
      ProxyTokenInfo | undefined,
      { chainId: number; address: string }
    >({
      query: ({ chainId, address }) =>
        path`/proxy/v3/public/tokens?chain_id=${chainId}&address=${address}`,
      transformResponse: searchTokenByAddressTransform,
    }),
    searchTokenByMultiContract: build.query<ContractToken[], ContractSearch>({
      query: body => ({ url: '/proxy/public/v1/tokens/search', method: 'POST', body }),
      transformResponse: body => $contractTokens.parse(body),
      providesTags: ['TokenInfo'],
    }),
    priceChart: build.query<PriceChart, PriceChartQuery>({
      query: ({ chainId, address, timeRange }) =>
        path`/proxy/v3/public/tokens/price/chart?chain_id=${chainId}&address=${address}&time_range=${timeRange}`,
      transformResponse: transformPriceChart,
    }),
  }),
});

export const {
  useLazyGetTokenListQuery,
  useLazySearchTokenByPatternQuery,
  useSearchTokenByAddressQuery,
  useLazySearchTokenByAddressQuery,
  usePriceChartQuery,
} = tokensApi;
