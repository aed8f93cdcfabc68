import type { WalletKitTypes } from '@reown/walletkit';
import { store } from 'app/core/store/access';
import { createQueue } from 'kits/wallet/createQueue';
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

// A new start of the client goes on with them.
const inTurn = createQueue();
const waiting = new Set<number>();

/** Serves dApps on other devices, one event after another in the order of their arrival. Gives what ends it. */
export function servePeers(client: WalletClient): () => void {
  const stops = Object.entries(handlers).map(([name, handle]): (() => void) => {
    const event = name as 'session_request';
    const listener = (value: WalletKitTypes.SessionRequest) => {
      // A code that is scanned again brings the same proposal again.
      if (waiting.has(value.id)) return;
      waiting.add(value.id);
      void inTurn(async () => {
        // A locked wallet doesn't know its accounts.
        await untilUnlocked();
        await (handle as typeof handleRequest)(client, value);
      })
        .catch(error => Log.error(name, error))
        .finally(() => waiting.delete(value.id));
    };
    client.on(event, listener);
    return () => client.off(event, listener);
  });
  // At once: what the dApp still asks for must not be granted any more.
  const endSession = ({ topic }: { topic: string }) =>
    void sessionsManager.deleteSession(topic).catch(error => Log.error('endSession', error));
  client.on('session_delete', endSession);
  stops.push(() => client.off('session_delete', endSession), tellPeers(client));
  // In turn, since a dApp that is just being connected stands in one list only.
  inTurn(() => settleSessions(client)).catch(error => Log.error('settleSessions', error));
  return () => {
    for (const stop of stops) stop();
  };
}

async function untilUnlocked(): Promise<void> {
  const isUnlocked = () => store.getState().app.isUnlocked;
  if (isUnlocked()) return;
  await new Promise<void>(resolve => {
    const stop = store.subscribe(() => {
      if (!isUnlocked()) return;
      stop();
      resolve();
    });
  });
}
