import { getSdkError } from '@walletconnect/utils';
import { safeJsonStringify } from './safeJson';

/** What the client lets dApps do to it. It keeps these members to itself. */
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
 * In letters: more than the longest transaction has. What all dApps wait for lies in one entry, and Android can't
 * read one of 2 MB back: the client would never start again.
 */
const LONGEST_REQUEST = 500_000;

/** Keeps dApps from changing what they were granted, from filling up the device and from taking another's name. */
export function distrustPeers(engine: PeerRequests): void {
  const process = engine.processRequest;
  engine.processRequest = async event => {
    const { topic, payload } = event;
    const { id, method, params } = payload;
    // The client would take a proposal for one of the dApp that it names.
    if ((params?.pairingTopic ?? topic) !== topic) return;
    // The client would take any networks and accounts that a dApp writes into its own session.
    if (method === 'wc_sessionUpdate') {
      const error = getSdkError('UNAUTHORIZED_UPDATE_REQUEST');
      return engine.sendError({ id, topic, error });
    }
    if (safeJsonStringify(payload).length > LONGEST_REQUEST) {
      return engine.sendError({ id, topic, error: { code: -32_000, message: 'Too long' } });
    }
    return process(event);
  };
  // Of a request that comes by a link the client takes for proven what the dApp says itself.
  const verify = engine.getVerifyContext;
  engine.getVerifyContext = async request => {
    const context = await verify(request);
    if (request.transportType === 'link_mode') context.verified.validation = 'UNKNOWN';
    return context;
  };
}
