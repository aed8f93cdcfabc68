import { store } from 'app/core/store/access';
import { getWCSessions, sessionsManager } from '../sessionsManager';
import { setLocalVersion } from './walletConnectSlice';

const LOCAL_VERSION = 1;

/**
 * Deletes the WalletConnect sessions that older versions of the app stored. This is done once. If it fails, the next
 * launch tries again.
 */
export async function cleanUpWalletconnect(): Promise<void> {
  try {
    if (store.getState().walletConnect.localVersion >= LOCAL_VERSION) return;
    for (const { id } of getWCSessions()) await sessionsManager.deleteSession(id);
    store.dispatch(setLocalVersion(LOCAL_VERSION));
  } catch (error) {
    Log.error('cleanUpWalletconnect error', error);
  }
}
