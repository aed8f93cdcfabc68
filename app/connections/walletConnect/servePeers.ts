import type { WalletKitTypes } from '@reown/walletkit';
import { setAppLoading } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';
import { waitForState } from 'app/core/store/waitForState';
import appLabels from 'app/design-system/labels/appLabels';
import { Lanes } from 'kits/dapp';
import { sessionsManager } from '../sessionsManager';
import type { WalletClient } from './client';
import { endFlow } from './connectOrRefuse';
import { handleAuthentication } from './handleAuthentication';
import { handleProposal } from './handleProposal';
import { handleRequest } from './handleRequest';
import { alignSessions, tellPeers } from './tellPeers';

const handlers: {
  [Event in WalletKitTypes.Event]?: (
    client: WalletClient,
    event: WalletKitTypes.EventArguments[Event],
  ) => Promise<void>;
} = {
  session_proposal: handleProposal,
  session_request: handleRequest,
  session_authenticate: handleAuthentication,
};

// Not inside `servePeers`: it is called again when WalletConnect restarts, and events that are still waiting must keep
// their order.
const lanes = new Lanes(1);
const waiting = new Set<string>();
const settled = new WeakMap<WalletClient, Promise<void>>();

/**
 * Compares the client's sessions with the wallet's, once per client and before its first event. Later, a dApp that is
 * just connecting would be in only one of the two lists, and be disconnected.
 */
function settleOnce(client: WalletClient): Promise<void> {
  const settling =
    settled.get(client) ??
    alignSessions(client).catch(error => {
      settled.delete(client);
      Log.error('alignSessions', error);
    });
  settled.set(client, settling);
  return settling;
}

/**
 * Handles the events of WalletConnect dApps: in order for each dApp, and one at a time. Returns a function that stops
 * it.
 */
export function servePeers(client: WalletClient): () => void {
  const stops = Object.entries(handlers).map(([name, handle]): (() => void) => {
    const event = name as 'session_request';
    const listener = (value: WalletKitTypes.SessionRequest | WalletKitTypes.SessionProposal) => {
      const topic = 'topic' in value ? value.topic : value.params.pairingTopic;
      const key = `${topic}/${value.id}`;
      // Scanning a code again emits the same proposal again.
      if (waiting.has(key)) return;
      waiting.add(key);
      lanes
        .run(topic, async () => {
          await settleOnce(client);
          // A locked wallet shows no sheets. So the request waits until the wallet is unlocked.
          await waitForState(() => store.getState().app.isUnlocked);
          await (handle as (client: WalletClient, event: typeof value) => Promise<void>)(
            client,
            value,
          );
        })
        .catch(error => {
          Log.error(name, error);
          store.dispatch(setAppLoading(false));
        })
        .finally(() => waiting.delete(key));
    };
    client.on(event, listener);
    // After a restart the client emits only the first pending request, and the next one once that has a response.
    if (name === 'session_request') client.getPendingSessionRequests().forEach(listener);
    return () => client.off(event, listener);
  });
  // Doesn't wait for its turn: requests of this dApp that are still waiting mustn't be granted any more.
  const endSession = ({ topic }: { topic: string }) =>
    void sessionsManager.deleteSession(topic).catch(error => Log.error('endSession', error));
  client.on('session_delete', endSession);
  stops.push(() => client.off('session_delete', endSession), tellPeers(client));
  void settleOnce(client);
  return () => {
    for (const stop of stops) stop();
  };
}

const LONGEST_SILENCE_MS = 10_000;
let silence: ReturnType<typeof setTimeout> | undefined;

/** Call this before a pairing. Otherwise the toast for the previous code may appear while the new one is pairing. */
export const stopExpecting = (): void => clearTimeout(silence);

/**
 * Call this after a pairing. If the dApp sends no request within ten seconds, a toast says so. A dApp whose request was
 * refused, for example, doesn't send another one for the same code.
 */
export function expectRequest({ core }: WalletClient, pairingTopic: string): void {
  // The user may have scanned a new code meanwhile.
  clearTimeout(silence);
  silence = setTimeout(() => {
    const isWaiting = [...waiting].some(key => key.startsWith(pairingTopic));
    // Once a request is answered, its pairing is active or deleted.
    const isUnused = core.pairing
      .getPairings()
      .some(({ topic, active }) => topic === pairingTopic && !active);
    if (isWaiting || !isUnused) return;
    // Without a link, the overlay belongs to another action.
    if (store.getState().walletConnect.isOpenedFromDeepLink) endFlow();
    Toast.arise({ content: appLabels.walletConnect.notResponding, intent: 'danger' });
  }, LONGEST_SILENCE_MS);
}
