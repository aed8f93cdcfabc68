/*
 * Adds queries for contracts, token lookup, announcements and quick access to `walletManagerApi`
 * when the module is loaded. Each one only builds a GET path with `path`. The responses are cached
 * as they arrive and typed `unknown`, so a caller has to check their shape before reading them.
 */
import { path } from './path';
import { CLIENT_IDENTIFIER, walletManagerApi } from './walletManagerApi';

/** Endpoints that the server still has, but that no screen uses. So their responses have no schemas. */
export const retiredApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    getContracts: build.query<unknown, void>({
      // `CLIENT_IDENTIFIER` contains slashes, which `path` turns into `%2F`, so it stays a single
      // query value.
      query: () =>
        path`/wallet-manager/v2/public/networks/kestrel-mainnet-v2/contracts?excludeAbi=true&user-agent=${CLIENT_IDENTIFIER}`,
    }),
    getTestnetContracts: build.query<unknown, void>({
      query: () =>
        path`/wallet-manager/v2/public/networks/kestrel-testnet/contracts?excludeAbi=true&user-agent=${CLIENT_IDENTIFIER}`,
    }),
    getTokenInfoByAddress: build.query<unknown, { network: string; contractAddress: string }>({
      query: ({ network, contractAddress }) =>
        path`/proxy/public/v1/tokens/search?p=${network}&contract_addresses=${contractAddress}`,
    }),
    getNotificationsLegacy: build.query<unknown, { to: string | number; address: string }>({
      query: ({ to, address }) =>
        path`/wallet-manager/v2/public/announcements?application=kestrel-wallet&to=${to}&address=${address}`,
    }),
    getNotificationDetailsLegacy: build.query<unknown, string>({
      query: id => path`/wallet-manager/v2/public/announcements/${id}`,
    }),
    getQuickAccessDApps: build.query<unknown, void>({
      // With a lifetime of 0, the answer leaves the cache once its last subscriber is gone, and
      // the next use asks the server again.
      query: () => path`/wallet-manager/v2/public/quick-access?user-agent=${CLIENT_IDENTIFIER}`,
      keepUnusedDataFor: 0,
    }),
    getHighlightedDApps: build.query<unknown, void>({
      query: () =>
        path`/wallet-manager/v2/public/quick-access/highlight?user-agent=${CLIENT_IDENTIFIER}`,
      keepUnusedDataFor: 0,
    }),
  }),
});
