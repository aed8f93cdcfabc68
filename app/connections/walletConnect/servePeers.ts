import type { WalletKitTypes } from '@reown/walletkit';
import { setAppLoading } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';
import { waitForState } from 'app/core/store/waitForState';
import { Lanes } from 'kits/dapp';
import { sessionsManager } from '../sessionsManager';
import type { WalletClient } from './client';
import { handleAuthentication } from './handleAuthentication';
import { handleProposal } from './handleProposal';
import { handleRequest } from './handleRequest';
import { settleSessions, tellPeers } from './tellPeers';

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

// A new start of the workflow goes on with them.
const lanes = new Lanes(1);
const waiting = new Set<string>();
const settled = new WeakMap<WalletClient, Promise<void>>();

/** Once for each client, before its first event: a dApp that is being connected stands in one list only. */
function settleOnce(client: WalletClient): Promise<void> {
  const settling =
    settled.get(client) ??
    settleSessions(client).catch(error => {
      settled.delete(client);
      Log.error('settleSessions', error);
    });
  settled.set(client, settling);
  return settling;
}

/** Serves dApps on other devices, each one's events one after another in their order. Gives what ends it. */
export function servePeers(client: WalletClient): () => void {
  const stops = Object.entries(handlers).map(([name, handle]): (() => void) => {
    const event = name as 'session_request';
    const listener = (value: WalletKitTypes.SessionRequest | WalletKitTypes.SessionProposal) => {
      const topic = 'topic' in value ? value.topic : value.params.pairingTopic;
      const key = `${topic}/${value.id}`;
      // A code that is scanned again brings the same proposal again.
      if (waiting.has(key)) return;
      waiting.add(key);
      lanes
        .run(topic, async () => {
          await settleOnce(client);
          // A locked wallet doesn't know its accounts.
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
    return () => client.off(event, listener);
  });
  // At once: what the dApp still asks for must not be granted any more.
  const endSession = ({ topic }: { topic: string }) =>
    void sessionsManager.deleteSession(topic).catch(error => Log.error('endSession', error));
  client.on('session_delete', endSession);
  stops.push(() => client.off('session_delete', endSession), tellPeers(client));
  void settleOnce(client);
  return () => {
    for (const stop of stops) stop();
  };
}
