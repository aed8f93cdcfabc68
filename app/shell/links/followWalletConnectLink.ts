import { ConnectMethod } from 'app/connections/ConnectMethod';
import { establishWCConnection } from 'app/connections/establishWCConnection';
import { store } from 'app/core/store/access';
import { showViewOnlyAddress } from 'app/wallets/ui/walletDialogs';
import { WalletType } from 'kits/wallet/WalletType';
import { openLinkFlow } from './openLinkFlow';
import { waitForWCInitialization } from './waitForWCInitialization';

/** Pairs with the dApp that sent the link, or waits for the request that it announces. */
export async function followWalletConnectLink({ uri }: { uri?: string }): Promise<void> {
  if (store.getState().auth.currentAccount?.type === WalletType.ADDRESS) {
    showViewOnlyAddress();
    return;
  }
  const flow = openLinkFlow();
  if (uri === undefined) return;
  try {
    const target = new URL(uri);
    if (!(await waitForWCInitialization())) {
      flow.end();
      Toast.arise({ content: 'Request timeout', intent: 'danger' });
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
