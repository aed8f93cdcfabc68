import { createSelector } from '@reduxjs/toolkit';
import type { RootState } from 'app/shell/store/store';
import { isSameChainId } from 'kits/chains';
import type { ChainConfig } from '../ChainConfig';
import { DEFAULT_KESTREL_CHAIN_CONFIG } from '../defaultChainConfigs';
import { listSelectableChains, sortChainConfigs } from '../rules/selectableChains';
import { selectAllChainConfigs, selectChainConfigById } from './chainConfigsSlice';

const selectChains = (state: RootState) => state.chainConfigs.chainConfigs;
const selectActiveIds = (state: RootState) => state.chainConfigs.activeChainConfigIds;

export const selectIsCustomRpcEnabled = (state: RootState) => state.devSettings.customRPCEnabled;
export const selectIsSingleChain = (state: RootState) => state.settings.singleChainModeEnabled;

export const selectCurrentChainConfig = (state: RootState): ChainConfig | undefined =>
  selectChainConfigById(selectChains(state), state.chainConfigs.currentConfigId);

/**
 * The current network, if the user added it. `undefined` if it is a built-in one, or if custom networks are switched
 * off.
 */
export function selectCurrentCustomNetwork(state: RootState): ChainConfig | undefined {
  const current = selectIsCustomRpcEnabled(state) ? selectCurrentChainConfig(state) : undefined;
  return current?.isCustom ? current : undefined;
}

/** The active networks, including custom ones, in their stored order. Unknown ids are skipped. */
export const selectActiveChainConfigs = createSelector(
  [selectChains, selectActiveIds],
  (chains, ids): ChainConfig[] =>
    ids.flatMap(id => {
      const config = selectChainConfigById(chains, id);
      return config ? [{ ...config }] : [];
    }),
);

export const selectCustomChainConfigs = createSelector([selectChains], chains =>
  selectAllChainConfigs(chains).filter(({ isCustom }) => isCustom),
);

/** The networks that the server offers, Kestrel and, if they are switched on, the custom networks. */
export const selectSelectableChains = createSelector(
  [selectChains, selectIsCustomRpcEnabled],
  (chains, isCustomRpcEnabled) =>
    listSelectableChains(selectAllChainConfigs(chains), isCustomRpcEnabled),
);

export const selectSortedSelectableChains = createSelector([selectSelectableChains], configs =>
  sortChainConfigs([...configs]),
);

/** The networks that the wallet uses now: the active ones, or only the current one in single-chain mode. */
export const selectWorkingChains = createSelector(
  [
    selectActiveChainConfigs,
    selectIsCustomRpcEnabled,
    selectIsSingleChain,
    selectCurrentChainConfig,
  ],
  (active, isCustomRpcEnabled, isSingleChain, current): ChainConfig[] =>
    isSingleChain
      ? [current ?? DEFAULT_KESTREL_CHAIN_CONFIG]
      : active.filter(config => isCustomRpcEnabled || !config.isCustom),
);

/** The current network, if it is a custom one with this chain ID. */
export function selectCustomNetwork(
  state: RootState,
  chainId: number | string,
): ChainConfig | undefined {
  const custom = selectCurrentCustomNetwork(state);
  return custom && isSameChainId(custom.chainId, chainId) ? custom : undefined;
}

export const selectSortedWorkingChains = createSelector([selectWorkingChains], configs =>
  sortChainConfigs([...configs]),
);

/**
 * The network's name in the review of a signature. A custom network may have the chain ID of a well-known chain, which
 * accepts the signature, too. Then both are named, such as "My node (Ethereum)".
 */
export function selectSignedNetworkName(state: RootState, chainId: number): string | undefined {
  const config = selectChainByChainId(state, chainId);
  const known = selectChainConfigById(selectChains(state), `${chainId}`);
  if (!config?.isCustom || !known || config.displayName.includes(known.displayName)) {
    return config?.displayName;
  }
  return `${config.displayName} (${known.displayName})`;
}

/**
 * Finds a network by its chain ID. While custom networks are switched on, the current network is preferred, since a
 * custom and a built-in network may have the same chain ID. A built-in network that the user has switched on is found
 * even if the server no longer offers it.
 */
export function selectChainByChainId(
  state: RootState,
  chainId: number,
  nonCustomOnly = false,
): ChainConfig | undefined {
  const current = selectCurrentChainConfig(state);
  const isCurrent = current?.chainId === chainId && selectIsCustomRpcEnabled(state);
  if (isCurrent && !nonCustomOnly) return current;
  const selectable = selectSelectableChains(state).find(
    config => config.chainId === chainId && !(nonCustomOnly && config.isCustom),
  );
  if (selectable) return selectable;
  // Not `selectWorkingChains`: sites can use all of these networks, even in single-chain mode.
  const switchedOn = [current, ...selectActiveChainConfigs(state)];
  return switchedOn.find(config => config?.chainId === chainId && !config.isCustom);
}
