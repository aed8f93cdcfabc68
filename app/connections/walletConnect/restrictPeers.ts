import { getSdkError } from '@walletconnect/utils';
import { safeJsonStringify } from './safeJson';

interface Store {
  getAll(): object[];
}

/** The members of the client that handle the messages of dApps. Most are private. */
export interface PeerRequests {
  client: { pendingRequest: Store; proposal: Store };
  processRequest(event: {
    topic: string;
    payload: { id: number; method: string; params?: { pairingTopic?: string } };
  }): Promise<void>;
  getVerifyContext(request: { transportType?: string }): Promise<{
    verified: { validation: string };
  }>;
  sendError(answer: {
    id: number;
    topic: string;
    error: { code: number; message: string };
  }): Promise<void>;
}

/**
 * In characters, and more than the longest transaction needs. The client stores all pending requests in one entry, and
 * all proposals in another. On Android, an entry can have at most 2 MB, and a character may take three bytes. Pending
 * sign-ins don't count, since `clientStorage` doesn't store them.
 */
const LONGEST_PENDING = 500_000;

/**
 * In characters, for all messages except `wc_sessionRequest`, which may contain a long transaction. The client stores
 * the descriptions and icons of all connected dApps in one entry.
 */
const LONGEST_MESSAGE = 100_000;

/** Keeps dApps from changing their own permissions, filling up the device's storage and impersonating other dApps. */
export function restrictPeers(engine: PeerRequests): void {
  const process = engine.processRequest;
  engine.processRequest = async event => {
    const { topic, payload } = event;
    const { id, method, params } = payload;
    // A proposal may name the pairing of another dApp. The client would then attribute the proposal to that dApp.
    if ((params?.pairingTopic ?? topic) !== topic) return;
    // The client would accept any networks and accounts that a dApp writes into its own session.
    if (method === 'wc_sessionUpdate') {
      const error = getSdkError('UNAUTHORIZED_UPDATE_REQUEST');
      return engine.sendError({ id, topic, error });
    }
    const { pendingRequest, proposal } = engine.client;
    const stored = [payload, ...pendingRequest.getAll(), ...proposal.getAll()];
    const isTooLong =
      method !== 'wc_sessionRequest' && safeJsonStringify(payload).length > LONGEST_MESSAGE;
    if (isTooLong || safeJsonStringify(stored).length > LONGEST_PENDING) {
      return engine.sendError({ id, topic, error: { code: -32_000, message: 'Too long' } });
    }
    return process(event);
  };
  // For a request that arrives by a link, the client takes the dApp's own claims as verified.
  const verify = engine.getVerifyContext;
  engine.getVerifyContext = async request => {
    const context = await verify(request);
    if (request.transportType === 'link_mode') context.verified.validation = 'UNKNOWN';
    return context;
  };
}
