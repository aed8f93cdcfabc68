/*
 * Loads network data from the server into the store: `getAppConfigs` goes on when its request
 * fails, while `getConfigurations` unwraps the result and so rejects.
 */
import { providerManager } from 'app/chains/providers/providerManager';
import { upsertChainConfigs } from 'app/chains/state/chainConfigsSlice';
import { addChainConfigV3s } from 'app/chains/state/configurationsSlice';
import { settingsApi } from 'app/core/api/settingsApi';
import { store } from 'app/core/store/access';

const { getConfigs, getConfigurations: getConfigurationsV3 } = settingsApi.endpoints;

export async function getAppConfigs(): Promise<void> {
  const { data } = await store.dispatch(getConfigs.initiate(undefined, { subscribe: false }));
  // Also without an answer: it connects the swap engine to the networks of earlier runs.
  store.dispatch(upsertChainConfigs(data?.chains ?? []));
  // Read only after the upsert, so that the provider manager gets the current id as it stands once
  // the new networks are stored.
  const { settings, chainConfigs } = store.getState();
  if (settings.singleChainModeEnabled) {
    providerManager.updateConfigs({ currentChainConfigId: chainConfigs.currentConfigId });
  }
}

export async function getConfigurations(): Promise<void> {
  const request = getConfigurationsV3.initiate(undefined, { subscribe: false });
  const { chains } = await store.dispatch(request).unwrap();
  store.dispatch(addChainConfigV3s(chains));
}
