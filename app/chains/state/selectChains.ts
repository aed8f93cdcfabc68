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

/** The current network, when it is one of the user's own. */
export function selectOwnNetwork(state: RootState): ChainConfig | undefined {
  const current = selectIsCustomRpcEnabled(state) ? selectCurrentChainConfig(state) : undefined;
  return current?.isCustom ? current : undefined;
}

/** The active records in the order set, custom ones included. An id without a record is skipped. */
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

/** What screens offer to choose from. */
export const selectSelectableChains = createSelector(
  [selectChains, selectIsCustomRpcEnabled],
  (chains, isCustomRpcEnabled) =>
    listSelectableChains(selectAllChainConfigs(chains), isCustomRpcEnabled),
);

export const selectSortedSelectableChains = createSelector([selectSelectableChains], configs =>
  sortChainConfigs([...configs]),
);

/** What the wallet works on now: the active networks, or the current one in single-chain mode. */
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

/** The current network when it is one of the user's own and stands for this chain. */
export function selectCustomNetwork(
  state: RootState,
  chainId: number | string,
): ChainConfig | undefined {
  const own = selectOwnNetwork(state);
  return own && isSameChainId(own.chainId, chainId) ? own : undefined;
}

/** In single-chain mode there is one, so sorting changes nothing then. */
export const selectSortedWorkingChains = createSelector([selectWorkingChains], configs =>
  sortChainConfigs([...configs]),
);

/**
 * What a review calls the network that is signed for. One of the user's own may stand for a chain that
 * everybody knows: that chain takes the signature too, whatever the network is called.
 */
export function selectSignedNetworkName(state: RootState, chainId: number): string | undefined {
  const config = selectChainByChainId(state, chainId);
  const known = selectChainConfigById(selectChains(state), `${chainId}`);
  if (!config?.isCustom || !known || config.displayName.includes(known.displayName)) {
    return config?.displayName;
  }
  return `${config.displayName} (${known.displayName})`;
}

/** While custom networks are on, the current network stands for its chain id. */
export function selectChainByChainId(
  state: RootState,
  chainId: number,
  nonCustomOnly = false,
): ChainConfig | undefined {
  const current = selectCurrentChainConfig(state);
  const isCurrent = current?.chainId === chainId && selectIsCustomRpcEnabled(state);
  if (isCurrent && !nonCustomOnly) return current;
  return selectSelectableChains(state).find(
    config => config.chainId === chainId && !(nonCustomOnly && config.isCustom),
  );
}
