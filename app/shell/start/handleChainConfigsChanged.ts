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
import { store } from 'app/core/store/access';
import { Dex } from 'app/features/main/swap/state/Dex';

export const chainListActions = [
  addChainConfig,
  addChainConfigs,
  removeChainConfig,
  removeChainConfigs,
  editChainConfig,
  setChainConfigs,
  upsertChainConfigs,
];

/** Passes the new list on to whoever keeps one. The provider manager has it already. */
export async function handleChainConfigsChanged(): Promise<void> {
  try {
    const chains = selectAllChainConfigs(store.getState().chainConfigs.chainConfigs);
    if (chains.length === 0) return;
    await Dex.connect(providerManager);
    const { signerManager, toSignerConfigs } = await import('app/wallets/signerManager');
    signerManager.updateConfigs(toSignerConfigs(chains));
  } catch (error) {
    Log.error('handleChainConfigsChanged', error);
  }
}
