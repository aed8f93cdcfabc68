import { store } from 'app/core/store/access';
import { useEffect } from 'react';
import { startWalletConnect } from './establishWCConnection';

/** Starts the WalletConnect client, unless it is up already. */
export function useWalletConnect(): void {
  useEffect(() => {
    const { isInitialized } = store.getState().walletConnect;
    if (!isInitialized) store.dispatch(startWalletConnect());
  }, []);
}
