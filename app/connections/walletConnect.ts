import { getDapps } from 'app/chains/dappAccess';
import { setAppLoading } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';
import { type ConnectMethod, SessionType } from 'kits/dapp';
import { useEffect } from 'react';
import { setInitialized, setLocalVersion } from './walletConnectSlice';

/** There is no WalletConnect client yet: it counts as ready, so that each pairing is refused at once. */
export const startWalletConnect = () => setInitialized(true);

/** Refuses the pairing and says why. */
export async function establishWCConnection(_uri: string, _method: ConnectMethod): Promise<void> {
  const reason = "WalletConnect isn't available yet";
  Toast.arise({ content: reason, intent: 'warning' });
  store.dispatch(setAppLoading(false));
  throw new Error(reason);
}

/** Starts the WalletConnect client, unless it is up already. */
export function useWalletConnect(): void {
  useEffect(() => {
    const { isInitialized } = store.getState().walletConnect;
    if (!isInitialized) store.dispatch(startWalletConnect());
  }, []);
}

/** The connections that stand, as far as they are loaded. */
export const getWCSessions = () =>
  getDapps()
    .sessionsManager.getAllSessions()
    .filter(({ type }) => type === SessionType.WALLET_CONNECT);

const LOCAL_VERSION = 1;
const USER_DISCONNECTED = { code: 6000, message: 'User disconnected.' };

/** Ends, once, the WalletConnect sessions of older versions. What fails is tried again at the next launch. */
export async function cleanUpWalletconnect(): Promise<void> {
  try {
    const { sessionsManager, walletKit } = getDapps();
    // Only the client can end them for the other side too.
    if (!walletKit || store.getState().walletConnect.localVersion >= LOCAL_VERSION) return;
    for (const { id } of getWCSessions()) {
      await sessionsManager.deleteSession(id);
      await walletKit.disconnectSession({ topic: id, reason: USER_DISCONNECTED });
    }
    store.dispatch(setLocalVersion(LOCAL_VERSION));
  } catch (error) {
    Log.error('cleanUpWalletconnect error', error);
  }
}
