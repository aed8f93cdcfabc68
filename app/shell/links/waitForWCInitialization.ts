import { store } from 'app/core/store/access';

const WAIT_MS = 30_000;

/** Whether the WalletConnect client is ready, now or within half a minute. */
export function waitForWCInitialization(): Promise<boolean> {
  const isReady = () => store.getState().walletConnect.isInitialized;
  if (isReady()) return Promise.resolve(true);
  return new Promise(resolve => {
    const settle = (answer: boolean) => {
      clearTimeout(timer);
      stop();
      resolve(answer);
    };
    const timer = setTimeout(settle, WAIT_MS, false);
    const stop = store.subscribe(() => isReady() && settle(true));
  });
}
