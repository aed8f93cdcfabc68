import { createApi, fetchBaseQuery } from '@reduxjs/toolkit/query/react';
import { PROXY_API_KEY, WALLET_MANAGER_URL } from 'app/core/config/buildConfig';
import { addToStore } from 'app/core/store/serverCaches';

export const WalletManagerApiTags = [
  'UNAUTHORIZED',
  'UNKNOWN_ERROR',
  'NotificationPreferences',
  'TokenInfo',
  'Quest',
  'QuestActivity',
  'QuestSponsor',
  'MyReward',
  'QuestRewardPool',
  'PoolSignature',
  'QuestStatistics',
  'QuestPrecheckInfo',
  'FungibleTokens',
  'Collections',
  'Nfts',
  'FiatTokens',
  'Activities',
  'FungibleActivities',
  'DexQuote',
] as const;

export type WalletManagerApiTag = (typeof WalletManagerApiTags)[number];

/** Of the server's paged lists. */
export const DEFAULT_PAGE_SIZE = 10;

export const dynamicBaseQuery = fetchBaseQuery({
  baseUrl: WALLET_MANAGER_URL,
  prepareHeaders: headers => headers.set('api_key', PROXY_API_KEY),
});

/** The wallet-manager server and the proxy on its host. Whoever uses an endpoint imports the file that adds it. */
export const walletManagerApi = createApi({
  reducerPath: 'walletManagerApi',
  baseQuery: dynamicBaseQuery,
  tagTypes: WalletManagerApiTags,
  endpoints: () => ({}),
});
addToStore(walletManagerApi);
