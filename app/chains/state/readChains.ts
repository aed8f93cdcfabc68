import { store } from 'app/core/store/access';
import { isSameChainId } from 'kits/chains';
import type { ChainConfig } from '../ChainConfig';
import { CHAIN_CONFIGS } from '../defaultChainConfigs';
import { getChainConfigId } from '../rules/chainConfigId';
import { listOfferedChains, listSelectableChains } from '../rules/selectableChains';
import {
  KESTREL_CONFIG_ID,
  selectAllChainConfigs,
  selectChainConfigById,
} from './chainConfigsSlice';
import {
  selectCurrentChainConfig,
  selectIsCustomRpcEnabled,
  selectWorkingChains,
} from './selectChains';

// For code outside React: each function reads the current state.

const readCollection = () => store.getState().chainConfigs.chainConfigs;

export const isCustomRPCEnabled = (): boolean => selectIsCustomRpcEnabled(store.getState());

export const getChainConfigById = (id: string): ChainConfig | undefined =>
  selectChainConfigById(readCollection(), id);

export const getCurrentChainConfigId = (): string => store.getState().chainConfigs.currentConfigId;

export const getCurrentChainConfig = (): ChainConfig | undefined =>
  selectCurrentChainConfig(store.getState());

/**
 * The networks that the server offers. `includeCustom` adds the custom networks, and Kestrel even if the server hasn't
 * enabled it yet.
 */
export function getAllChainConfigs({ includeCustom = false } = {}): ChainConfig[] {
  const configs = selectAllChainConfigs(readCollection());
  return includeCustom ? listSelectableChains(configs, true) : listOfferedChains(configs);
}

export const getActiveChainConfigs = (): ChainConfig[] => selectWorkingChains(store.getState());

export const getActiveChainConfigIds = (): string[] =>
  getActiveChainConfigs().map(getChainConfigId);

/**
 * Finds a network by its chain ID. While custom networks are on, the current network is preferred, since a custom and a
 * built-in network may have the same chain ID. Otherwise only the server's list is searched, whereas
 * `selectChainByChainId` also finds other networks that the user can choose or has switched on.
 */
export function getChainConfigFromChainId(chainId: number | string): ChainConfig | undefined {
  const current = isCustomRPCEnabled() ? getCurrentChainConfig() : undefined;
  if (current && isSameChainId(current.chainId, chainId)) return current;
  return getAllChainConfigs().find(config => isSameChainId(config.chainId, chainId));
}

export function getDefaultChainConfig(chainId: number): ChainConfig | undefined {
  const stored = selectAllChainConfigs(readCollection()).find(
    config => config.chainId === chainId && !config.isCustom,
  );
  return stored ?? CHAIN_CONFIGS.get(chainId);
}

/**
 * Whether a chain is well known. Any other chain may be the user's private one, so its ID mustn't be sent to a server.
 */
export const isKnownChain = (chainId: number): boolean =>
  getDefaultChainConfig(chainId) !== undefined;

/** The config of a chain, even if the server hasn't enabled the chain yet. */
export const findNetwork = (chainId: number): ChainConfig | undefined =>
  getChainConfigFromChainId(chainId) ?? getDefaultChainConfig(chainId);

/** The networks that are active after a reset. */
export const getDefaultActiveChainConfigIds = (): string[] => [KESTREL_CONFIG_ID];

/** `false` for custom networks, which the server doesn't know. */
export const isProxyChainConfigId = (id: string): boolean => !getChainConfigById(id)?.isCustom;
