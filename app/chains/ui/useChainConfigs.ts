/*
 * Gives components access to the networks in the store, mostly by passing the selectors of
 * `selectChains` to `useAppSelector`. Hooks that derive a new array from a selected one memoize
 * it, so it stays the same object until the networks change.
 */
import { useAppSelector } from 'app/core/store/hooks';
import { useMemo } from 'react';
import type { ChainConfig } from '../ChainConfig';
import { CHAIN_CONFIGS } from '../defaultChainConfigs';
import { getChainConfigId } from '../rules/chainConfigId';
import { selectChainConfigById } from '../state/chainConfigsSlice';
import {
  selectChainByChainId,
  selectCurrentChainConfig,
  selectCustomChainConfigs,
  selectIsCustomRpcEnabled,
  selectIsSingleChain,
  selectSelectableChains,
  selectSortedSelectableChains,
  selectSortedWorkingChains,
  selectWorkingChains,
} from '../state/selectChains';

export const useCurrentChainConfigId = (): string =>
  useAppSelector(state => state.chainConfigs.currentConfigId);

/**
 * `undefined` if the stored current ID belongs to no stored network.
 */
export const useCurrentChainConfig = (): ChainConfig | undefined =>
  useAppSelector(selectCurrentChainConfig);

export const useChainConfigById = (id: string): ChainConfig | undefined =>
  useAppSelector(state => selectChainConfigById(state.chainConfigs.chainConfigs, id));

/**
 * The networks that can be chosen, whether active or not. `sorted` picks another memoized selector
 * instead of sorting here, so each variant keeps a stable array between renders.
 */
export const useAllChainConfigs = ({ sorted = false } = {}): ChainConfig[] =>
  useAppSelector(sorted ? selectSortedSelectableChains : selectSelectableChains);

/** The custom networks, even while they are switched off. */
export const useCustomChainConfigs = (): ChainConfig[] => useAppSelector(selectCustomChainConfigs);

/**
 * Follows the modes: just one network in single-chain mode, and no custom ones while those are
 * switched off.
 */
export const useActiveChainConfigs = ({ sorted = false } = {}): ChainConfig[] =>
  useAppSelector(sorted ? selectSortedWorkingChains : selectWorkingChains);

export function useActiveChainConfigIds(): string[] {
  const configs = useActiveChainConfigs();
  return useMemo(() => configs.map(getChainConfigId), [configs]);
}

/**
 * Chain IDs without duplicates, in order of first appearance. If a custom and a built-in network
 * both have the chain ID 1, `[1, 1, 10]` becomes `[1, 10]`, so this list can be shorter than that
 * of the config IDs.
 */
export function useActiveChainIds(): number[] {
  const configs = useActiveChainConfigs();
  return useMemo(() => [...new Set(configs.map(({ chainId }) => chainId))], [configs]);
}

/**
 * With `nonCustomOnly`, a custom network is passed over even if it is the current one.
 */
export const useChainConfigByChainId = (
  chainId: number,
  nonCustomOnly = false,
): ChainConfig | undefined =>
  useAppSelector(state => selectChainByChainId(state, chainId, nonCustomOnly));

/** Whether the servers may know a chain. They return nothing for a chain that only the user has added. */
export const useIsKnownChain = (chainId: number): boolean =>
  useAppSelector(
    ({ chainConfigs }) =>
      CHAIN_CONFIGS.has(chainId) || String(chainId) in chainConfigs.chainConfigs.entities,
  );

export const useIsSingleChainModeEnabled = (): boolean => useAppSelector(selectIsSingleChain);
export const useIsCustomRpcActive = (): boolean => useAppSelector(selectIsCustomRpcEnabled);
