import type { Middleware } from '@reduxjs/toolkit';
import { providerManager } from 'app/chains/providers/providerManager';
import { selectAllChainConfigs } from 'app/chains/state/chainConfigsSlice';
import type { RootState } from './store';

/**
 * Updates the provider manager when the chains change, also when stored chains are restored. Passes all chains: an
 * active network must stay reachable even if the server hasn't enabled it, or didn't respond.
 */
export const chainConfigsMiddleware: Middleware<object, RootState> =
  ({ getState }) =>
  next =>
  action => {
    const before = getState().chainConfigs;
    const result = next(action);
    const { chainConfigs: after, settings } = getState();
    if (after.chainConfigs !== before.chainConfigs) {
      providerManager.updateConfigs({ chainConfigs: selectAllChainConfigs(after.chainConfigs) });
    }
    if (after.currentConfigId !== before.currentConfigId && settings.singleChainModeEnabled) {
      providerManager.updateConfigs({ currentChainConfigId: after.currentConfigId });
    }
    return result;
  };
