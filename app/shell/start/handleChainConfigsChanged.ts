import { providerManager } from 'app/chains/providers/providerManager';
import {
  addChainConfig,
  addChainConfigs,
  editChainConfig,
  removeChainConfig,
  removeChainConfigs,
  setChainConfigs,
  upsertChainConfigs,
} from 'app/chains/state/chainConfigsSlice';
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

/** Lets the swap engine follow the provider manager, which has the new list already. */
export async function handleChainConfigsChanged(): Promise<void> {
  try {
    await Dex.connect(providerManager);
  } catch (error) {
    Log.error('handleChainConfigsChanged', error);
  }
}
