import { getSdkError } from '@walletconnect/utils';

/** What the client lets dApps do to it. It keeps these members to itself. */
export interface PeerRequests {
  onSessionUpdateRequest(topic: string, request: { id: number }): Promise<void>;
  onSessionRequest(event: { payload: { id: number } }): Promise<void>;
  emittedSessionRequests: { has(id: number): boolean };
  sessionRequestQueue: { queue: object[] };
  processSessionRequestQueue(): void;
  emitSessionRequest(request: object): void;
  sendError(answer: {
    id: number;
    topic: string;
    error: ReturnType<typeof getSdkError>;
  }): Promise<void>;
}

/** Keeps dApps from changing what they were granted, and from holding up the others. */
export function distrustPeers(engine: PeerRequests): void {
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
  const receive = engine.onSessionRequest;
  engine.onSessionRequest = async event => {
    if (!engine.emittedSessionRequests.has(event.payload.id)) await receive(event);
  };
}
