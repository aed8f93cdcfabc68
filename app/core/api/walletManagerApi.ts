import { createApi, fetchBaseQuery } from '@reduxjs/toolkit/query/react';
import { PROXY_API_KEY, WALLET_MANAGER_URL } from 'app/core/config/buildConfig';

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

/** The wallet-manager server and the proxy on its host. Each feature injects its own endpoints. */
export const walletManagerApi = createApi({
  reducerPath: 'walletManagerApi',
  baseQuery: fetchBaseQuery({
    baseUrl: WALLET_MANAGER_URL,
    prepareHeaders: headers => headers.set('api_key', PROXY_API_KEY),
  }),
  tagTypes: WalletManagerApiTags,
  endpoints: () => ({}),
});
