import { getSdkError } from '@walletconnect/utils';
import { safeJsonStringify } from './safeJson';

interface Unanswered {
  getAll(): { topic?: string; pairingTopic?: string }[];
}

/** What the client lets dApps do to it. It keeps most of these members to itself. */
export interface PeerClient {
  engine: PeerRequests;
  pendingRequest: Unanswered;
  proposal: Unanswered;
  auth: { requests: Unanswered };
  core: { history: { records: ReadonlyMap<number, { topic: string; response?: unknown }> } };
}

interface PeerRequests {
  processRequest(event: {
    topic: string;
    payload: { id: number; params?: { pairingTopic?: string } };
  }): Promise<void>;
  getVerifyContext(request: { transportType?: string }): Promise<{
    verified: { validation: string };
  }>;
  onSessionUpdateRequest(topic: string, request: { id: number }): Promise<void>;
  onSessionRequest(event: { topic: string; payload: { id: number } }): Promise<void>;
  emittedSessionRequests: { has(id: number): boolean };
  sessionRequestQueue: { queue: object[] };
  processSessionRequestQueue(): void;
  emitSessionRequest(request: object): void;
  sendError(answer: {
    id: number;
    topic: string;
    error: { code: number; message: string };
  }): Promise<void>;
}

/**
 * In bytes: several of the longest transactions. What all dApps wait for lies in one entry, and Android can't
 * read one of 2 MB back: the client would never start again.
 */
const MOST_UNANSWERED = 900_000;
const countBytes = (value: unknown) => new TextEncoder().encode(safeJsonStringify(value)).length;

/** Keeps dApps from changing what they were granted, from filling up the device and from holding up the others. */
export function distrustPeers({ engine, pendingRequest, proposal, auth, core }: PeerClient): void {
  const process = engine.processRequest;
  engine.processRequest = async event => {
    const { topic, payload } = event;
    // The wallet would try to answer it for ever.
    if (!['number', 'bigint'].includes(typeof payload.id)) return;
    // The client would take a proposal for one of the dApp that it names.
    const { pairingTopic = topic } = payload.params ?? {};
    if (pairingTopic !== topic) return;
    // What waits for its answer lies in the storage that the whole wallet needs.
    const waiting = [pendingRequest, proposal, auth.requests]
      .flatMap(requests => requests.getAll())
      .filter(request => (request.topic ?? request.pairingTopic) === topic);
    if (countBytes([payload, waiting]) <= MOST_UNANSWERED) return process(event);
    const error = { code: -32_000, message: 'Too much at once' };
    return engine.sendError({ id: payload.id, topic, error });
  };
  // Of a request that comes by a link the client takes for proven what the dApp says itself.
  const verify = engine.getVerifyContext;
  engine.getVerifyContext = async request => {
    const context = await verify(request);
    if (request.transportType === 'link_mode') context.verified.validation = 'UNKNOWN';
    return context;
  };
  // The client would take any networks and accounts that a dApp writes into its own session.
  engine.onSessionUpdateRequest = (topic, { id }) =>
    engine.sendError({ id, topic, error: getSdkError('UNAUTHORIZED_UPDATE_REQUEST') });
  // The client would bring up a dApp's request only after the one before it is answered, whoever that is from.
  engine.processSessionRequestQueue = () => {
    for (const request of engine.sessionRequestQueue.queue.splice(0)) {
      engine.emitSessionRequest(request);
    }
  };
  // It passes on no id a second time, but would keep the request, and bring it up at the next start.
  // After a restart it wouldn't know the id any more, and the relay can send an old message as if it were new.
  const receive = engine.onSessionRequest;
  engine.onSessionRequest = async event => {
    const { id } = event.payload;
    const earlier = core.history.records.get(id);
    const isAnswered = earlier?.topic === event.topic && earlier.response !== undefined;
    if (!isAnswered && !engine.emittedSessionRequests.has(id)) await receive(event);
  };
}
