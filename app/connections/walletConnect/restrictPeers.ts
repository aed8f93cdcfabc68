import { getSdkError } from '@walletconnect/utils';
import { safeJsonStringify } from './safeJson';

/** Private members of the client that handle the messages of dApps. */
export interface PeerRequests {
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
 * Android can't read an entry of 2 MB. So a single huge request could keep the client from ever starting again.
 */
const LONGEST_REQUEST = 500_000;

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
    if (safeJsonStringify(payload).length > LONGEST_REQUEST) {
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
