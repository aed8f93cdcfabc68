import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Duplex } from 'node:stream';
import { type Answer, json, Refusal, type SandboxRequest } from './answers.ts';

/** Returns the response to a request, or `undefined` to close the connection. */
export type Respond = (request: SandboxRequest) => Promise<Answer | undefined>;

export interface Listener {
  readonly url: string;
  /** Until this is set, every request gets the status 503. */
  respond: Respond;
  /** Handles WebSocket connections. Until this is set, they are refused. */
  connect?: (request: IncomingMessage, stream: Duplex, head: Buffer) => void;
  close(): Promise<void>;
}

export async function listen(port: number): Promise<Listener> {
  const server = createServer((incoming, outgoing) => void answer(listener, incoming, outgoing));
  server.on('upgrade', (request, stream, head) =>
    listener.connect ? listener.connect(request, stream, head) : stream.destroy(),
  );
  // Idle connections never time out. In a test this process may block for seconds: the timeout would then close a
  // connection whose next request has already arrived, and that request would be lost.
  server.keepAliveTimeout = 0;
  await bind(server, port);
  const listener: Listener = {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    respond: async () => json({ message: 'The sandbox is starting' }, 503),
    close: () =>
      new Promise(resolve => {
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
  return listener;
}

function bind(server: Server, port: number): Promise<void> {
  return new Promise((resolve, reject) => {
    server.once('error', (cause: NodeJS.ErrnoException) => {
      const reason = cause.code === 'EADDRINUSE' ? 'it is in use' : cause.message;
      reject(new Error(`The sandbox can't listen on port ${port}: ${reason}`, { cause }));
    });
    server.listen(port, '127.0.0.1', resolve);
  });
}

async function answer(
  { respond }: Listener,
  incoming: IncomingMessage,
  outgoing: ServerResponse,
): Promise<void> {
  // Every origin is allowed: the wallet's web build is served from another port.
  outgoing.setHeader('access-control-allow-origin', '*');
  outgoing.setHeader('cache-control', 'no-store');
  if (incoming.method === 'OPTIONS') {
    outgoing.setHeader('access-control-allow-methods', 'GET, POST, PUT, PATCH, DELETE');
    const wanted = incoming.headers['access-control-request-headers'];
    if (wanted) outgoing.setHeader('access-control-allow-headers', wanted);
    outgoing.setHeader('access-control-max-age', '600');
    outgoing.writeHead(204).end();
    return;
  }

  try {
    const given = await respond(await readRequest(incoming));
    if (!given) {
      incoming.socket.destroy();
      return;
    }
    // Images and videos may be cached, as from real servers.
    if (/^(image|video)\//.test(given.type)) outgoing.setHeader('cache-control', 'max-age=3600');
    if (given.location) outgoing.setHeader('location', given.location);
    outgoing.writeHead(given.status, { 'content-type': given.type }).end(given.body);
  } catch (error) {
    const status = error instanceof Refusal ? error.status : 500;
    const message = error instanceof Error ? error.message : String(error);
    outgoing.writeHead(status, { 'content-type': 'application/json' });
    outgoing.end(JSON.stringify({ message }));
  }
}

async function readRequest(incoming: IncomingMessage): Promise<SandboxRequest> {
  const chunks: Buffer[] = [];
  for await (const chunk of incoming) chunks.push(chunk);
  const origin = `http://${incoming.headers.host}`;
  const url = new URL(`http://sandbox${incoming.url}`);
  const { method = 'GET' } = incoming;
  return {
    // Node.js itself leaves out the body of a response to HEAD.
    method: method === 'HEAD' ? 'GET' : method,
    path: url.pathname,
    search: /\?.*$/.exec(incoming.url ?? '')?.[0] ?? '',
    query: url.searchParams,
    headers: incoming.headers,
    body: Buffer.concat(chunks).toString(),
    origin,
  };
}
