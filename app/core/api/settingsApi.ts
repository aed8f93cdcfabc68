import type { ChainConfig } from 'app/chains/ChainConfig';
import type { ChainConfigV3 } from 'app/chains/state/configurationsSlice';
import type { CommonConfig } from 'app/core/app/commonConfig';
import type { z } from 'zod';
import { transformConfigs, transformConfigurations } from './answers/chains';
import { getRestrictedDAppTransform } from './answers/restrictedDApps';
import { $commonConfig, $encodedApp, $externalAuthConfig } from './answers/settings';
import { CLIENT_IDENTIFIER } from './clientIdentifier';
import { path } from './path';
import { walletManagerApi } from './walletManagerApi';

/** What the server tells every wallet at the start. */
export const settingsApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    getCommon: build.query<CommonConfig, void>({
      query: () => path`/wallet-manager/v2/public/common?user-agent=${CLIENT_IDENTIFIER}`,
      transformResponse: body => $commonConfig.parse(body),
    }),
    getConfigs: build.query<{ chains: ChainConfig[] }, void>({
      query: () => path`/proxy/public/v1/configs?user-agent=${CLIENT_IDENTIFIER}`,
      transformResponse: transformConfigs,
    }),
    getConfigurations: build.query<{ chains: ChainConfigV3[] }, void>({
      query: () => '/proxy/v3/public/configurations',
      transformResponse: transformConfigurations,
    }),
    /** Host names. */
    getRestrictedDApps: build.query<string[], void>({
      query: () => path`/wallet-manager/v2/public/forbidden-sites?user-agent=${CLIENT_IDENTIFIER}`,
      transformResponse: getRestrictedDAppTransform,
    }),
    getEncodedApp: build.query<z.output<typeof $encodedApp>, void>({
      query: () => path`/wallet-manager/v2/app?user-agent=${CLIENT_IDENTIFIER}`,
      transformResponse: body => $encodedApp.parse(body),
    }),
    getExternalAuthConfig: build.query<z.output<typeof $externalAuthConfig>, void>({
      query: () => '/wallet-manager/v2/public/external-auth',
      transformResponse: body => $externalAuthConfig.parse(body),
    }),
  }),
});
