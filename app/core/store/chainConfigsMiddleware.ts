/*
 * Compares the chain state before and after each action that reaches it, and tells the provider
 * manager only what changed.
 */
import type { Middleware } from '@reduxjs/toolkit';
import { providerManager } from 'app/chains/providers/providerManager';
import { isKestrel, isOffered } from 'app/chains/rules/selectableChains';
import { selectAllChainConfigs } from 'app/chains/state/chainConfigsSlice';
import type { RootState } from './store';

/** Keeps the provider manager in step with the chains, also when stored ones are restored. */
export const chainConfigsMiddleware: Middleware<object, RootState> =
  ({ getState }) =>
  next =>
  action => {
    const before = getState().chainConfigs;
    // The reducers run inside `next`, so the state must be read once before and once after it.
    const result = next(action);
    const { chainConfigs: after, settings } = getState();
    // A comparison by reference, cheap enough for each action. It relies on reducers returning the
    // same object when nothing changed.
    if (after.chainConfigs !== before.chainConfigs) {
      const chainConfigs = selectAllChainConfigs(after.chainConfigs).filter(
        config => isKestrel(config) || isOffered(config),
      );
      void providerManager.updateConfigs({ chainConfigs });
    }
    if (after.currentConfigId !== before.currentConfigId && settings.singleChainModeEnabled) {
      void providerManager.updateConfigs({ currentChainConfigId: after.currentConfigId });
    }
    return result;
  };
