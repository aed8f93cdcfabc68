import type { Middleware } from '@reduxjs/toolkit';
import { providerManager } from 'app/chains/providers/providerManager';
import { selectAllChainConfigs } from 'app/chains/state/chainConfigsSlice';
import type { RootState } from './store';

/**
 * Keeps the provider manager in step with the chains, also when stored ones are restored. It gets all
 * of them: an active network stays in reach when the server hasn't enabled it, or was never reached.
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
