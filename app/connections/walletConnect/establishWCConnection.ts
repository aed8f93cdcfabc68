import { setAppLoading } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';
import appLabels from 'app/design-system/labels/appLabels';
import type { ConnectMethod } from 'kits/dapp';
import { waitAtMost } from 'kits/waitAtMost';
import { getWalletClient } from './client';
import { startWalletConnect } from './startWalletConnect';
import { addPairing } from './walletConnectSlice';

const INVALID_URI = 'Invalid URI';
/** Whether a pairing failed because its WalletConnect URI is incomplete, too long, or valid for more than a day. */
export const isInvalidUri = (error: unknown): boolean =>
  error instanceof Error && error.message === INVALID_URI;

/** In characters. The client stores the parts of each URI until it expires, and pages can open links by themselves. */
const LONGEST_URI = 1000;
/** Most URIs are valid for five minutes, but the clocks of the two devices may differ. */
const LONGEST_VALIDITY_MS = 24 * 60 * 60_000;
const LONGEST_PAIRING_MS = 30_000;

/**
 * Pairs with the dApp behind a WalletConnect code or link. The dApp's requests arrive later, as events of the client.
 * `page` is the origin of the page that has the link. The requests are shown under this origin if the dApp's own can't
 * be verified.
 */
export async function establishWCConnection(
  uri: string,
  method: ConnectMethod,
  page?: string,
): Promise<void> {
  try {
    const { parseUri } = await import('@walletconnect/utils');
    const decoded = decodeURIComponent(uri);
    const { version, topic, symKey, relay } = parseUri(decoded);
    const isWhole = decoded.startsWith('wc:') && version && topic && symKey && relay;
    // From `uri`, not from `decoded`, since the client doesn't decode the URI either.
    const { topic: pairingTopic, expiryTimestamp = 0 } = parseUri(uri);
    const isLasting = expiryTimestamp * 1000 > Date.now() + LONGEST_VALIDITY_MS;
    if (!isWhole || uri.length > LONGEST_URI || isLasting) throw new Error(INVALID_URI);
    const client = getWalletClient();
    if (!client) {
      // Starts the client now, so that it may be running when the user tries again.
      store.dispatch(startWalletConnect());
      throw new Error("WalletConnect isn't available yet");
    }
    const { expectRequest, stopExpecting } = await import('./servePeers');
    stopExpecting();
    // Before the pairing: the dApp's request may follow at once.
    store.dispatch(addPairing({ topic: pairingTopic, method, page }));
    const pairing = client.core.pairing.pair({ uri });
    const paired = await waitAtMost(LONGEST_PAIRING_MS, pairing);
    if (!paired) throw new Error('The relay does not answer');
    expectRequest(client, paired.topic);
  } catch (error) {
    if (!isInvalidUri(error)) {
      Toast.arise({ content: appLabels.walletConnect.failedToConnect, intent: 'danger' });
    }
    store.dispatch(setAppLoading(false));
    Log.error('establishWCConnection', error);
    throw error;
  }
}
