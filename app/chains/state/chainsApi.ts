import { $decimals, $validItems, optional } from 'app/core/api/fields';
import { path } from 'app/core/api/path';
import { CLIENT_IDENTIFIER, walletManagerApi } from 'app/core/api/walletManagerApi';
import { z } from 'zod';
import type { ChainConfig } from '../ChainConfig';
import type { ChainConfigV3 } from './configurationsSlice';

const $chain = z
  .object({
    chain_id: z.int().positive(),
    chain_name: z.string(),
    logo_url: optional(z.string()),
    display_name: z.string(),
    is_mainnet: optional(z.boolean()),
    rpc_url: z.url({ protocol: /^https?$/ }),
    free_gas_rpc_url: optional(z.string()),
    explorer_url: optional(z.string()),
    native_token: z.object({
      name: z.string(),
      logo_url: optional(z.string()),
      symbol: z.string(),
      decimals: $decimals,
    }),
    priority: optional(z.number()),
    default_enabled: optional(z.boolean()),
  })
  .transform(
    ({ native_token: { logo_url, ...coin }, ...chain }): ChainConfig => ({
      chainId: chain.chain_id,
      chainName: chain.chain_name,
      logoUrl: chain.logo_url,
      displayName: chain.display_name,
      isMainnet: chain.is_mainnet,
      rpcUrl: chain.rpc_url,
      freeGasRpcUrl: chain.free_gas_rpc_url,
      explorerUrl: chain.explorer_url,
      nativeToken: { ...coin, logoUrl: logo_url },
      priority: chain.priority,
      defaultEnabled: chain.default_enabled,
    }),
  );

const $configuration = z.object({
  chainId: z.int().positive(),
  enabled: z.boolean(),
  simulation: z.object({ enabled: z.boolean(), methods: z.array(z.string()) }),
});

const $configs = z.object({ chains: $validItems($chain) });
const $configurations = z.object({ chains: $validItems($configuration) });

export const chainsApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** The networks that the wallet offers. */
    getConfigs: build.query<{ chains: ChainConfig[] }, void>({
      query: () => path`/proxy/public/v1/configs?user-agent=${CLIENT_IDENTIFIER}`,
      transformResponse: body => $configs.parse(body),
    }),
    /** On which networks a transaction can be simulated. */
    getConfigurations: build.query<{ chains: ChainConfigV3[] }, void>({
      query: () => '/proxy/v3/public/configurations',
      transformResponse: body => $configurations.parse(body),
    }),
  }),
});
