import { store } from 'app/core/store/access';
import { getWCSessions, sessionsManager } from '../sessionsManager';
import { setLocalVersion } from './walletConnectSlice';

const LOCAL_VERSION = 1;

/** Ends, once, the WalletConnect sessions of older versions. What fails is tried again at the next launch. */
export async function cleanUpWalletconnect(): Promise<void> {
  try {
    if (store.getState().walletConnect.localVersion >= LOCAL_VERSION) return;
    for (const { id } of getWCSessions()) await sessionsManager.deleteSession(id);
    store.dispatch(setLocalVersion(LOCAL_VERSION));
  } catch (error) {
    Log.error('cleanUpWalletconnect error', error);
  }
}
