/*
 * Fetches the list of networks and the simulation abilities of each chain, and turns both answers
 * into checked data. The schemas drop invalid entries one by one, but an answer without a `chains`
 * list makes `parse` throw, so the query fails. The result of `getConfigs` stays in the query
 * cache until other code stores it, whereas `getConfigurations` also writes its result to the
 * store.
 */
import { $label, $name, $validItems, $webUrl, dispensable } from 'app/core/api/fields';
import { path } from 'app/core/api/path';
import { CLIENT_IDENTIFIER, walletManagerApi } from 'app/core/api/walletManagerApi';
import { ONE_SECOND } from 'app/design-system/time/durations';
import { COIN_DECIMALS } from 'kits/chains';
import { z } from 'zod';
import type { ChainConfig } from '../ChainConfig';
import { CHAIN_CONFIGS } from '../defaultChainConfigs';
import { addChainConfigV3s, type ChainConfigV3 } from './configurationsSlice';

const $chain = z
  .object({
    chain_id: z.int().positive(),
    chain_name: z.string(),
    logo_url: dispensable(z.string()),
    display_name: $label,
    is_mainnet: dispensable(z.boolean()),
    rpc_url: $webUrl,
    free_gas_rpc_url: dispensable($webUrl.or(z.literal(''))),
    explorer_url: dispensable($webUrl),
    native_token: z.object({
      name: $name,
      logo_url: dispensable(z.string()),
      symbol: $name,
    }),
    priority: dispensable(z.number()),
    default_enabled: dispensable(z.boolean()),
  })
  .transform(({ native_token: { logo_url, ...coin }, ...chain }): ChainConfig => {
    // `nativeToken` is replaced whole when the network is upserted, and `omitMissing` looks only
    // at the top level. A missing coin logo is therefore filled in here, or the known one would be
    // lost.
    const known = CHAIN_CONFIGS.get(chain.chain_id)?.nativeToken;
    return omitMissing({
      chainId: chain.chain_id,
      chainName: chain.chain_name,
      logoUrl: chain.logo_url,
      displayName: chain.display_name,
      isMainnet: chain.is_mainnet,
      rpcUrl: chain.rpc_url,
      freeGasRpcUrl: chain.free_gas_rpc_url,
      explorerUrl: chain.explorer_url,
      nativeToken: { ...coin, decimals: COIN_DECIMALS, logoUrl: logo_url ?? known?.logoUrl },
      priority: chain.priority,
      defaultEnabled: chain.default_enabled,
    });
  });

/** Leaves out fields that are `undefined`. They would overwrite what the wallet has stored about a network. */
const omitMissing = <Value extends object>(record: Value): Value =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined)) as Value;

/**
 * Matches `ChainConfigV3` field for field, so the parsed entries can be stored without a
 * conversion.
 */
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
      // The cache holds the parsed networks with the wallet's field names, not the server's
      // answer.
      transformResponse: body => $configs.parse(body),
    }),
    /** The networks on which the server can simulate transactions. They are also stored in `state.configurations`. */
    getConfigurations: build.query<{ chains: ChainConfigV3[] }, void>({
      // Short, because the scan of a transaction waits for this response.
      query: () => ({ url: '/proxy/v3/public/configurations', timeout: 10 * ONE_SECOND }),
      transformResponse: body => $configurations.parse(body),
      onQueryStarted: async (_argument, { dispatch, queryFulfilled }) => {
        // `queryFulfilled` rejects if the request or the parsing fails. Without the `catch`, that
        // would surface as an unhandled rejection; with it, the stored configurations simply stay
        // as they are.
        const answer = await queryFulfilled.catch(() => undefined);
        // This is an upsert, so a chain that is missing from a later answer keeps its old entry.
        if (answer) dispatch(addChainConfigV3s(answer.data.chains));
      },
    }),
  }),
});

export const { useGetConfigurationsQuery } = chainsApi;
