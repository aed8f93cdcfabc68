import { getWCSessions } from 'app/connections/sessionsManager';
import { answers } from 'app/connections/walletConnect/answers';
import { establishWCConnection } from 'app/connections/walletConnect/establishWCConnection';
import { waitForWCInitialization } from 'app/connections/walletConnect/startWalletConnect';
import { store } from 'app/core/store/access';
import appLabels from 'app/design-system/labels/appLabels';
import { showViewOnlyAddress } from 'app/wallets/ui/walletDialogs';
import { ConnectMethod } from 'kits/dapp';
import { WalletType } from 'kits/wallet/WalletType';
import { openLinkFlow } from './openLinkFlow';
import type { AppLink } from './readAppLink';

/** Pairs with the dApp that sent the link, or waits for the request that it announces. */
export async function followWalletConnectLink({
  uri,
  requestId,
}: Extract<AppLink, { kind: 'walletConnect' }>): Promise<void> {
  if (store.getState().auth.currentAccount?.type === WalletType.ADDRESS) {
    showViewOnlyAddress();
    return;
  }
  if (uri === undefined) {
    // Only a dApp that is connected can ask for something, and it isn't known before the client is ready.
    const isReady = await waitForWCInitialization();
    // The request may have come first, and needed no user.
    if (isReady && getWCSessions().length > 0 && !answers.wasGiven(Number(requestId)))
      openLinkFlow();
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
