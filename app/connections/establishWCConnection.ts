import { setAppLoading } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';
import type { ConnectMethod } from './ConnectMethod';
import { setInitialized } from './walletConnectSlice';

/** There is no WalletConnect client yet: it counts as ready, so that each pairing is refused at once. */
export const startWalletConnect = () => setInitialized(true);

/** Refuses the pairing and says why. */
export async function establishWCConnection(_uri: string, _method: ConnectMethod): Promise<void> {
  const reason = "WalletConnect isn't available yet";
  Toast.arise({ content: reason, intent: 'warning' });
  store.dispatch(setAppLoading(false));
  throw new Error(reason);
}
