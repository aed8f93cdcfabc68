import { getSdkError } from '@walletconnect/utils';
import { store } from 'app/core/store/access';
import { createQueue } from 'kits/createQueue';
import { type Session, type SessionChange, SessionManagerEvents, SessionType } from 'kits/dapp';
import { getWCSessions, sessionsManager } from '../sessionsManager';
import { answers } from './answers';
import { readCaipAccounts, readCaipChains, toCaipAccount, toCaipChain } from './caip';
import { cleanUpWalletconnect } from './cleanUpWalletconnect';
import type { WalletClient } from './client';
import { getSupportedNamespaces } from './namespaces';
import { keepPairings } from './walletConnectSlice';

/** Tells WalletConnect dApps when their sessions change or end. Returns a function that stops it. */
export function tellPeers(client: WalletClient): () => void {
  const inTurn = createQueue();
  const tell = (task: () => Promise<void>) =>
    void inTurn(task).catch(error => Log.error('tellPeers', error));
  const tellChange = (change: SessionChange) => tell(() => tellOfChange(client, change));
  const tellEnd = (session: Session) => tell(() => tellOfEnd(client, session));
  const tellEndOfAll = () => tell(() => tellOfEndOfAll(client));
  const { UPDATE_SESSION, DELETE_SESSION, DELETE_ALL } = SessionManagerEvents;
  sessionsManager.on(UPDATE_SESSION, tellChange);
  sessionsManager.on(DELETE_SESSION, tellEnd);
  sessionsManager.on(DELETE_ALL, tellEndOfAll);
  const stopExtending = client.onExtended(topic => {
    const session = client.getActiveSessions()[topic];
    if (session) void sessionsManager.extendSession(topic, session.expiry);
  });
  return () => {
    stopExtending();
    sessionsManager.off(UPDATE_SESSION, tellChange);
    sessionsManager.off(DELETE_SESSION, tellEnd);
    sessionsManager.off(DELETE_ALL, tellEndOfAll);
  };
}

async function tellOfChange(
  client: WalletClient,
  { sessionId: topic, updatePayload: { accounts, chainIds } }: SessionChange,
): Promise<void> {
  const session = sessionsManager.getSession(topic);
  const known = client.getActiveSessions()[topic]?.namespaces.eip155;
  if (!session || !known) return;
  // A session without accounts is useless: unlike a page, a WalletConnect dApp can't ask for another account.
  if (session.accounts.length === 0) return sessionsManager.deleteSession(topic);

  const chains = session.chainIds.map(toCaipChain);
  const [chainId = ''] = chains;
  // The client sends events only for chains that its own session lists.
  const named = new Set([...session.chainIds, ...readCaipChains(known.chains ?? [])]);
  const { eip155 } = getSupportedNamespaces({ accounts: session.accounts, chainIds: [...named] });
  const { methods, events } = known;
  await client.updateSession({ topic, namespaces: { eip155: { ...eip155, methods, events } } });
  if (accounts) {
    const data = accounts.flatMap(address => chains.map(chain => toCaipAccount(address, chain)));
    await client.emitSessionEvent({ topic, chainId, event: { name: 'accountsChanged', data } });
  }
  if (chainIds) {
    // The first chain only: dApps can't read a list, and would request no more signatures.
    const [data] = chainIds;
    await client.emitSessionEvent({ topic, chainId, event: { name: 'chainChanged', data } });
  }
}

const disconnect = (client: WalletClient, topic: string) =>
  client.disconnectSession({ topic, reason: getSdkError('USER_DISCONNECTED') });

async function tellOfEnd(client: WalletClient, { id, type }: Session): Promise<void> {
  if (type === SessionType.WALLET_CONNECT && client.getActiveSessions()[id]) {
    await disconnect(client, id);
  }
}

async function tellOfEndOfAll(client: WalletClient): Promise<void> {
  await leave(client, Object.keys(client.getActiveSessions()));
}

/** Aligns the client's sessions with the wallet's: a session that has ended on one side ends on the other, too. */
export async function alignSessions(client: WalletClient): Promise<void> {
  // Before anything is awaited: pairings that are added in the meantime would be deleted.
  store.dispatch(keepPairings(client.core.pairing.getPairings().map(({ topic }) => topic)));
  // If the stored sessions can't be read, this must throw: without them, every dApp would be disconnected below.
  await sessionsManager.init();
  // Before any dApp can connect: on a slow start, a later clean-up would also delete new sessions.
  await cleanUpWalletconnect();
  const active = client.getActiveSessions();
  // Not awaited: the relay may be unreachable for a while, which mustn't delay the first request.
  const tell = (told: Promise<void>) => void told.catch(error => Log.error('alignSessions', error));
  for (const { id, accounts } of getWCSessions()) {
    const session = active[id];
    if (session) {
      await sessionsManager.extendSession(id, session.expiry);
      const known = readCaipAccounts(session.namespaces.eip155?.accounts ?? []);
      const isUpToDate = known.size === accounts.length && accounts.every(one => known.has(one));
      if (!isUpToDate) tell(tellOfChange(client, { sessionId: id, updatePayload: { accounts } }));
    } else {
      await sessionsManager.deleteSession(id);
    }
  }
  tell(
    leave(
      client,
      Object.keys(active).filter(topic => !sessionsManager.getSession(topic)),
    ),
  );
  await answers.dropOld(client.getPendingSessionRequests());
}

async function leave(client: WalletClient, topics: readonly string[]): Promise<void> {
  for (const topic of topics) await disconnect(client, topic);
}
