/*
 * Deletes each WalletConnect session from the sessions manager, then disconnects it through
 * `walletKit` if there is one.
 */
import { getDapps, hasDapps } from 'app/chains/dappAccess';
import { store } from 'app/core/store/access';
import { SessionType } from './SessionType';
import { setLocalVersion } from './walletConnectSlice';

const LOCAL_VERSION = 1;
const USER_DISCONNECTED = { code: 6000, message: 'User disconnected.' };

/** Ends, once, the WalletConnect sessions of older versions. What fails is tried again at the next launch. */
export async function cleanUpWalletconnect(): Promise<void> {
  try {
    // Returning here leaves the stored version as it is, so without dApps access a later call
    // checks again.
    if (!hasDapps() || store.getState().walletConnect.localVersion >= LOCAL_VERSION) return;
    const { sessionsManager } = getDapps();
    for (const { id, type } of sessionsManager.getAllSessions()) {
      if (type !== SessionType.WALLET_CONNECT) continue;
      await sessionsManager.deleteSession(id);
      await getDapps().walletKit?.disconnectSession({ topic: id, reason: USER_DISCONNECTED });
    }
    // Reached only when the whole loop has succeeded: an error above skips it, so the old version
    // lets the next run start over.
    store.dispatch(setLocalVersion(LOCAL_VERSION));
  } catch (error) {
    Log.error('cleanUpWalletconnect error', error);
  }
}
