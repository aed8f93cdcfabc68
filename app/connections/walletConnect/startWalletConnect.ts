import { createAction } from '@reduxjs/toolkit';
import { store } from 'app/core/store/access';
import { useEffect } from 'react';

/** Starts the WalletConnect client, or starts it anew. */
export const startWalletConnect = createAction('walletConnect/start');

/** Starts the WalletConnect client, unless it is up already. */
export function useWalletConnect(): void {
  useEffect(() => {
    const { isInitialized } = store.getState().walletConnect;
    if (!isInitialized) store.dispatch(startWalletConnect());
  }, []);
}
