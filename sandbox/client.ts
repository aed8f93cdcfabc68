import type { Fault } from './http/Faults.ts';
import type { RecordedRequest } from './http/RequestLog.ts';
import type { CollectedEvent } from './servers/collector.ts';
import type { NewPieces, NewToken } from './servers/control.ts';
import type { Settings } from './servers/World.ts';

export type SandboxClient = ReturnType<typeof createSandboxClient>;

/** Lets a test change a running sandbox and read the requests that it received. */
export function createSandboxClient(url: string) {
  const send = async (method: string, path: string, body?: unknown): Promise<unknown> => {
    const answer = await fetch(`${url}${path}`, {
      method,
      headers: { 'content-type': 'application/json' },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    const answered: unknown = await answer.json();
    if (!answer.ok) throw new Error(`${method} ${path}: ${(answered as Error).message}`);
    return answered;
  };
  const readLog = async (since: number) =>
    (await send('GET', `/sandbox/requests?since=${since}`)) as {
      mark: number;
      requests: RecordedRequest[];
    };

  return {
    /** Puts everything back to how it was at the start, chains included. */
    reset: () => send('POST', '/sandbox/reset'),

    /** Makes requests fail, or changes their responses, if their path starts with this one. */
    addFault: (path: string, fault: Omit<Fault, 'path'>) =>
      send('POST', '/sandbox/faults', { path, ...fault }),
    clearFaults: () => send('DELETE', '/sandbox/faults'),

    /** Changes the given settings, such as feature flags or the scan's verdict, and keeps the others. */
    changeSettings: (settings: Partial<Settings>) => send('PATCH', '/sandbox/settings', settings),

    /** The wallet's connections to the relay stay open, but carry no more messages. New connections work. */
    freezeRelay: () => send('POST', '/sandbox/relay/freeze'),

    /** Puts ERC-20s on a chain, with balances in whole tokens. The servers don't list them. */
    addTokens: (chainId: number, tokens: readonly NewToken[]) =>
      send('POST', '/sandbox/tokens', { chainId, tokens }),

    /** Mints more NFTs of a collection for an owner. */
    addPieces: (pieces: NewPieces) => send('POST', '/sandbox/pieces', pieces),

    /** The number of requests so far, for `requestsSince`. */
    mark: async () => (await readLog(Number.MAX_SAFE_INTEGER)).mark,
    requestsSince: async (mark: number) => (await readLog(mark)).requests,

    /** The analytics events that arrived. */
    events: async () =>
      ((await send('GET', '/sandbox/events')) as { events: CollectedEvent[] }).events,

    /** Sends a JSON-RPC request directly to a chain: no fault applies to it, and `requestsSince` leaves it out. */
    rpc: async (chainId: number, method: string, ...params: unknown[]): Promise<unknown> => {
      const request = { jsonrpc: '2.0', id: 1, method, params };
      const answer = (await send('POST', `/sandbox/chains/${chainId}/rpc`, request)) as {
        result?: unknown;
        error?: { message: string };
      };
      if (answer.error) throw new Error(`${method}: ${answer.error.message}`);
      return answer.result;
    },
  };
}
