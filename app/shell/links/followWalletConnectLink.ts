import { getWCSessions } from 'app/connections/sessionsManager';
import { establishWCConnection } from 'app/connections/walletConnect/establishWCConnection';
import { store } from 'app/core/store/access';
import appLabels from 'app/design-system/labels/appLabels';
import { showViewOnlyAddress } from 'app/wallets/ui/walletDialogs';
import { ConnectMethod } from 'kits/dapp';
import { WalletType } from 'kits/wallet/WalletType';
import { openLinkFlow } from './openLinkFlow';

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

/** Pairs with the dApp that sent the link, or waits for the request that it announces. */
export async function followWalletConnectLink({ uri }: { uri?: string }): Promise<void> {
  if (store.getState().auth.currentAccount?.type === WalletType.ADDRESS) {
    showViewOnlyAddress();
    return;
  }
  if (uri === undefined) {
    // Only a dApp that is connected can ask for something, and it isn't known before the client is ready.
    if ((await waitForWCInitialization()) && getWCSessions().length > 0) openLinkFlow();
    return;
  }
  const flow = openLinkFlow();
  try {
    const target = new URL(uri);
    if (!(await waitForWCInitialization())) {
      flow.end();
      Toast.arise({ content: appLabels.walletConnect.requestTimeout, intent: 'danger' });
      return;
    }
    const isFromPage = target.searchParams.get('method') === ConnectMethod.INJECTED;
    if (isFromPage) target.searchParams.delete('method');
    await establishWCConnection(
      target.href,
      isFromPage ? ConnectMethod.INJECTED : ConnectMethod.DEEP_LINK,
    );
  } catch (error) {
    Log.error('followWalletConnectLink', error);
    flow.end();
  }
}
