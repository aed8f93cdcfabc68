/*
 * Decodes the feature flags from the server's answer and stores them, then uses them to decide
 * whether to fetch the dApps.
 */
import { CLIENT_IDENTIFIER } from 'app/core/api/clientIdentifier';
import { settingsApi } from 'app/core/api/settingsApi';
import { setDecodedConfig } from 'app/core/app/appSlice';
import { decodeEncryptedApp } from 'app/core/app/decodeEncryptedApp';
import { store } from 'app/core/store/access';
import { fetchDiscoveryListProducts } from 'app/features/main/browser/state/fetchDiscoveryListProducts';

/** The feature flags, and the browser's dApps unless the flags hide them. */
export async function getBrowserData(): Promise<void> {
  const request = settingsApi.endpoints.getEncodedApp.initiate(undefined, { subscribe: false });
  // The request isn't unwrapped, so a failure doesn't throw here: `answer` is then undefined, and
  // so is the data given to the decoder.
  const { data: answer } = await store.dispatch(request);
  const flags = await decodeEncryptedApp(answer?.data, CLIENT_IDENTIFIER);
  store.dispatch(setDecodedConfig(flags));
  if (!flags.hide_all_spotlight) await store.dispatch(fetchDiscoveryListProducts());
}
