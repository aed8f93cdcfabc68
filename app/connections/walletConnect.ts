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

const USER_DISCONNECTED = { code: 6000, message: 'User disconnected.' };

/** Cuts a dApp off. One on another device is told. */
export async function endSession({ id, type }: { id: string; type: string }): Promise<void> {
  const { sessionsManager, walletKit } = getDapps();
  await sessionsManager.deleteSession(id);
  if (type !== SessionType.WALLET_CONNECT) return;
  await walletKit?.disconnectSession({ topic: id, reason: USER_DISCONNECTED });
}

const LOCAL_VERSION = 1;

/** Ends, once, the WalletConnect sessions of older versions. What fails is tried again at the next launch. */
export async function cleanUpWalletconnect(): Promise<void> {
  try {
    const { localVersion } = store.getState().walletConnect;
    // Only the client can end them for the other side too.
    if (!getDapps().walletKit || localVersion >= LOCAL_VERSION) return;
    for (const session of getWCSessions()) await endSession(session);
    store.dispatch(setLocalVersion(LOCAL_VERSION));
  } catch (error) {
    Log.error('cleanUpWalletconnect error', error);
  }
}
