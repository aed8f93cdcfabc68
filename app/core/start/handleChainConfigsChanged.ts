/*
 * Passes the networks in the store to the provider manager and then connects `Dex` to that
 * manager. `chainListActions` gathers the actions that change the list.
 */
import { providerManager } from 'app/chains/providers/providerManager';
import {
  addChainConfig,
  addChainConfigs,
  editChainConfig,
  removeChainConfig,
  removeChainConfigs,
  selectAllChainConfigs,
  setChainConfigs,
  upsertChainConfigs,
} from 'app/chains/state/chainConfigsSlice';
import { Dex } from 'app/features/main/swap/state/Dex';
import { store } from '../store/access';

export const chainListActions = [
  addChainConfig,
  addChainConfigs,
  removeChainConfig,
  removeChainConfigs,
  editChainConfig,
  setChainConfigs,
  upsertChainConfigs,
];

/** Hands the whole list on, also the networks that aren't offered and those of the user. */
export async function handleChainConfigsChanged(): Promise<void> {
  const chainConfigs = selectAllChainConfigs(store.getState().chainConfigs.chainConfigs);
  // An empty list is not passed on, so the manager keeps what it has.
  if (chainConfigs.length === 0) return;
  providerManager.updateConfigs({ chainConfigs });
  try {
    // Comes after the update because `Dex` is handed the same manager. A failure here is logged
    // and doesn't reach the caller.
    await Dex.connect(providerManager);
  } catch (error) {
    Log.error('handleChainConfigsChanged', error);
  }
}
