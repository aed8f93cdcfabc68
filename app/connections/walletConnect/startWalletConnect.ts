import { createAction } from '@reduxjs/toolkit';
import { store } from 'app/core/store/access';
import { waitForState } from 'app/core/store/waitForState';
import { useEffect } from 'react';

/** Starts the WalletConnect client. If it is already running, its event handlers are set up again. */
export const startWalletConnect = createAction('walletConnect/start');

/** Starts the WalletConnect client when the component mounts, unless it is running. */
export function useWalletConnect(): void {
  useEffect(() => {
    const { isInitialized } = store.getState().walletConnect;
    if (!isInitialized) store.dispatch(startWalletConnect());
  }, []);
}

const LONGEST_START_MS = 30_000;

let requestClient = () => {};
/** Resolves once something waits for the client. */
export const clientRequested = new Promise<void>(resolve => {
  requestClient = resolve;
});

/** Resolves to `true` once the WalletConnect client is ready, or to `false` after 30 seconds. */
export function waitForWCInitialization(): Promise<boolean> {
  const isReady = () => store.getState().walletConnect.isInitialized;
  requestClient();
  // An earlier start may have failed.
  if (!isReady()) store.dispatch(startWalletConnect());
  return waitForState(isReady, LONGEST_START_MS);
}
