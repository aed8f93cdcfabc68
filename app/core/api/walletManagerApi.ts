import { createApi, fetchBaseQuery } from '@reduxjs/toolkit/query/react';
import { PROXY_API_KEY, WALLET_MANAGER_URL } from 'app/core/config/buildConfig';
import { addToStore } from 'app/core/store/serverCaches';
import { ONE_SECOND } from 'app/design-system/time/durations';
import { device } from 'app/platform/device';

const tagTypes = [
  'NotificationPreferences',
  'FungibleTokens',
  'Collections',
  'FungibleActivities',
] as const;

export type WalletManagerApiTag = (typeof tagTypes)[number];

/** Of the server's paged lists. */
export const DEFAULT_PAGE_SIZE = 10;

export const dynamicBaseQuery = fetchBaseQuery({
  baseUrl: WALLET_MANAGER_URL,
  // Phones wait for a lost answer for ever, and while one is awaited the cache doesn't ask again.
  timeout: 30 * ONE_SECOND,
  prepareHeaders: headers => headers.set('api_key', PROXY_API_KEY),
});

/** Tells the server which app asks. The feature flags are enciphered for it. */
export const CLIENT_IDENTIFIER = `VevezeRazodo/${device.osName.toLowerCase()}/${device.appVersion}`;

/**
 * The wallet-manager server and the proxy on its host. The room that asks adds its endpoints, in a file
 * that also holds the schemas of their answers.
 */
export const walletManagerApi = createApi({
  reducerPath: 'walletManagerApi',
  baseQuery: dynamicBaseQuery,
  tagTypes,
  endpoints: () => ({}),
});
addToStore(walletManagerApi);
