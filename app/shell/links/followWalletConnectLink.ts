import { readPageLink } from 'app/connections/walletConnect/pageLinks';
import { waitForWCInitialization } from 'app/connections/walletConnect/startWalletConnect';
import { store } from 'app/core/store/access';
import { selectIsViewOnly } from 'app/core/store/selectIsViewOnly';
import appLabels from 'app/design-system/labels/appLabels';
import { showViewOnlyAddress } from 'app/wallets/ui/walletDialogs';
import { openLinkFlow } from './openLinkFlow';
import type { AppLink } from './readAppLink';

/** Pairs with the dApp that sent the link, or waits for the request that it announces. */
export async function followWalletConnectLink({
  uri,
  requestId,
}: Extract<AppLink, { kind: 'walletConnect' }>): Promise<void> {
  if (selectIsViewOnly(store.getState())) {
    showViewOnlyAddress();
    return;
  }
  if (uri === undefined) {
    // Only a connected dApp can send a request. Which dApps are connected isn't known before the client is ready.
    if ((await waitForWCInitialization()) && (await isRequestOpen(requestId))) openLinkFlow();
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
    const link = readPageLink(target);
    const { establishWCConnection } = await import(
      'app/connections/walletConnect/establishWCConnection'
    );
    await establishWCConnection(link.uri, link.method, link.page);
  } catch (error) {
    Log.error('followWalletConnectLink', error);
    flow.end();
  }
}

/**
 * Whether the request that a link has announced may still come. It may have arrived before the link, and been answered
 * without the user.
 */
async function isRequestOpen(requestId?: string): Promise<boolean> {
  const { getWCSessions } = await import('app/connections/sessionsManager');
  const { answers } = await import('app/connections/walletConnect/answers');
  return getWCSessions().length > 0 && !answers.wasGiven(Number(requestId));
}
