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
  session_delete: (_client, { topic }) => sessionsManager.deleteSession(topic),
};

/** Serves dApps on other devices, one event after another in the order of their arrival. Gives what ends it. */
export function servePeers(client: WalletClient): () => void {
  const inTurn = createQueue();
  const stops = Object.entries(handlers).map(([name, handle]): (() => void) => {
    const event = name as 'session_request';
    const listener = (value: WalletKitTypes.SessionRequest) =>
      void inTurn(async () => {
        // A locked wallet doesn't know its accounts.
        await untilUnlocked();
        await (handle as typeof handleRequest)(client, value);
      }).catch(error => Log.error(name, error));
    client.on(event, listener);
    return () => client.off(event, listener);
  });
  stops.push(tellPeers(client));
  settleSessions(client).catch(error => Log.error('settleSessions', error));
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
