import {
  createApi,
  type DefinitionType,
  type EndpointBuilder,
  fetchBaseQuery,
} from '@reduxjs/toolkit/query/react';
import { PROXY_API_KEY, WALLET_MANAGER_URL } from 'app/core/config/buildConfig';
import { moveAssetIds } from 'app/core/store/moveAssetIds';
import { addToStore } from 'app/core/store/serverCaches';
import { networkMoved } from 'app/core/store/walletEvents';
import { ONE_SECOND } from 'app/design-system/time/durations';
import { device } from 'app/platform/device';
import { RETRY_LIMIT_MS } from 'kits/fetchWithRetry';
import { timeSince } from 'kits/timeSince';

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

export const DEFAULT_PAGE_SIZE = 10;

const send = fetchBaseQuery({
  baseUrl: WALLET_MANAGER_URL,
  // Without a limit, phones wait for a lost response for ever, and the cache doesn't refetch meanwhile.
  timeout: 30 * ONE_SECOND,
  prepareHeaders: headers => headers.set('api_key', PROXY_API_KEY),
});

/**
 * Repeats queries as `fetchWithRetry` does. `retry` of Redux Toolkit would also repeat those that have timed out: on
 * phones, they too end with "FETCH_ERROR". So no query's `timeout` may be below `RETRY_LIMIT_MS`.
 */
export const dynamicBaseQuery: typeof send = async (request, api, options) => {
  const start = Date.now();
  const answer = await send(request, api, options);
  const isLost = answer.error?.status === 'FETCH_ERROR' && timeSince(start) < RETRY_LIMIT_MS;
  return isLost && api.type === 'query' ? send(request, api, options) : answer;
};

/** Identifies the app to the server. It is also a part of the key that decrypts the feature flags. */
export const CLIENT_IDENTIFIER = `VevezeRazodo/${device.osName.toLowerCase()}/${device.appVersion}`;

/**
 * The wallet-manager server and the proxy on its host. Each feature adds its own endpoints, in a file with the schemas
 * of their responses.
 */
export const walletManagerApi = createApi({
  reducerPath: 'walletManagerApi',
  baseQuery: dynamicBaseQuery,
  tagTypes: WalletManagerApiTags,
  endpoints: () => ({}),
});
addToStore({
  ...walletManagerApi,
  reducer(state, action) {
    const next = walletManagerApi.reducer(state, action);
    return networkMoved.match(action) ? moveAssetIds(next, action.payload) : next;
  },
});

type Builder = EndpointBuilder<typeof dynamicBaseQuery, WalletManagerApiTag, 'walletManagerApi'>;

/** Defines an endpoint in a file of its own, for `walletManagerApi.injectEndpoints` to add. */
export const createWalletApiBuilder: Builder = {
  query: definition => ({ ...definition, type: 'query' as DefinitionType.query }),
  infiniteQuery: definition => ({
    ...definition,
    type: 'infinitequery' as DefinitionType.infinitequery,
  }),
  mutation: definition => ({ ...definition, type: 'mutation' as DefinitionType.mutation }),
};
