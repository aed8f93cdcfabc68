/*
 * Carries changes of the stored network list over to the signers: `chainListActions` names the
 * triggers, and the handler reads the whole list from the store, so it needs nothing from the
 * action itself.
 */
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
import { store } from 'app/core/store/access';

export const chainListActions = [
  addChainConfig,
  addChainConfigs,
  removeChainConfig,
  removeChainConfigs,
  editChainConfig,
  setChainConfigs,
  upsertChainConfigs,
];

/** Passes the new list of networks on to the signers. `chainConfigsMiddleware` updates the provider manager. */
export async function handleChainConfigsChanged(): Promise<void> {
  try {
    const chains = selectAllChainConfigs(store.getState().chainConfigs.chainConfigs);
    // With an empty list, the signers keep the configs they have.
    if (chains.length === 0) return;
    const { signerManager, toSignerConfigs } = await import('app/wallets/signerManager');
    signerManager.updateConfigs(toSignerConfigs(chains));
  } catch (error) {
    Log.error('handleChainConfigsChanged', error);
  }
}
