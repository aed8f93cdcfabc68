/*
 * Reads two mode switches from the store, for components that need no network data.
 */
import { useAppSelector } from 'app/core/store/hooks';
import { selectIsCustomRpcEnabled, selectIsSingleChain } from '../state/selectChains';

export const useIsSingleChainModeEnabled = (): boolean => useAppSelector(selectIsSingleChain);
export const useIsCustomRpcActive = (): boolean => useAppSelector(selectIsCustomRpcEnabled);
