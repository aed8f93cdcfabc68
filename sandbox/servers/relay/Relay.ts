import { hash } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import { attest, type Origin } from './attest.ts';

interface Message {
  readonly topic: string;
  readonly message: string;
  readonly publishedAt: number;
  readonly attestation: string;
  readonly expiresAt: number;
  /** The IDs of clients that sent the message or have confirmed it. */
  readonly holders: Set<string>;
}

interface Client {
  readonly id: string;
  readonly socket: WebSocket;
  readonly topics: Set<string>;
  readonly origin: Origin | undefined;
  /** A dApp on another device, opened by `openPeer.ts`. */
  readonly isPeer: boolean;
}

/** The parameters of all methods. Each method uses some of them. */
interface Params {
  readonly topic: string;
  readonly topics: readonly string[];
  readonly message: string;
  readonly pairingTopic: string;
  readonly sessionProposal: string;
  readonly sessionTopic: string;
  readonly sessionProposalResponse: string;
  readonly sessionSettlementRequest: string;
  /** In seconds. */
  readonly ttl?: number;
}

/**
 * Relays messages between WalletConnect clients. It stores each message until its TTL ends, and delivers it to every
 * other client that subscribes to its topic. It can't read the messages, which are encrypted.
 */
export class Relay {
  readonly #server = new WebSocketServer({ noServer: true });
  readonly #clients = new Set<Client>();
  readonly #unconfirmed = new Map<number, () => void>();
  #messages: Message[] = [];
  #lastId = Date.now() * 1000;

  /** Accepts a WebSocket connection. Closes it if its token has no client ID. */
  accept = (request: IncomingMessage, stream: Duplex, head: Buffer): void => {
    const id = readClientId(request);
    if (!id) {
      stream.destroy();
      return;
    }
    this.#server.handleUpgrade(request, stream, head, socket => {
      const client = {
        ...{ id, socket, topics: new Set<string>(), origin: readOrigin(request) },
        isPeer: readQuery(request).has('origin'),
      };
      this.#clients.add(client);
      socket.on('message', data => {
        try {
          this.#receive(client, String(data));
        } catch {
          // WalletConnect clients don't send this.
          socket.close(1007);
        }
      });
      socket.on('close', () => this.#clients.delete(client));
    });
  };

  /** Closes every connection except frozen ones. Clients reconnect by themselves. */
  hangUp(): void {
    for (const { socket } of this.#clients) socket.terminate();
  }

  /**
   * Leaves the wallet's connections open but dead, as a phone may find them after it has slept. New connections work.
   */
  freeze(): void {
    for (const client of this.#clients) {
      if (client.isPeer) continue;
      client.socket.pause();
      this.#clients.delete(client);
    }
  }

  /** Closes every connection, also frozen ones. */
  close(): void {
    for (const socket of this.#server.clients) socket.terminate();
  }

  /** Deletes all stored messages. */
  forget(): void {
    this.#messages = [];
  }

  #receive(client: Client, text: string): void {
    const { id, method, params } = JSON.parse(text);
    if (!method) {
      this.#unconfirmed.get(id)?.();
      this.#unconfirmed.delete(id);
      return;
    }
    const answer = { id, jsonrpc: '2.0', ...this.#call(client, method, params) };
    client.socket.send(JSON.stringify(answer));
  }

  #call(client: Client, method: string, params: Params): { result: unknown } | { error: object } {
    switch (method) {
      case 'irn_publish':
        return { result: this.#publish(client, params.topic, params.message, params.ttl) };
      case 'irn_subscribe':
        return { result: this.#subscribe(client, params.topic) };
      case 'irn_batchSubscribe':
        return { result: params.topics.map(topic => this.#subscribe(client, topic)) };
      case 'irn_unsubscribe':
        client.topics.delete(params.topic);
        return { result: true };
      // These two methods combine several steps: the relay also subscribes the caller to the topic.
      case 'wc_proposeSession':
        this.#subscribe(client, params.pairingTopic);
        return {
          result: this.#publish(client, params.pairingTopic, params.sessionProposal, params.ttl),
        };
      case 'wc_approveSession': {
        const { sessionTopic, ttl } = params;
        this.#subscribe(client, sessionTopic);
        this.#publish(client, params.pairingTopic, params.sessionProposalResponse, ttl);
        return {
          result: this.#publish(client, sessionTopic, params.sessionSettlementRequest, ttl),
        };
      }
      default:
        return { error: { code: -32601, message: `The relay doesn't know ${method}` } };
    }
  }

  #publish(sender: Client, topic: string, message: string, ttl = 300): true {
    const now = Date.now();
    this.#messages = this.#messages.filter(({ expiresAt }) => expiresAt > now);
    const entry = {
      ...{ topic, message, publishedAt: now, expiresAt: now + ttl * 1000 },
      attestation: sender.origin ? attest(message, sender.origin) : '',
      holders: new Set([sender.id]),
    };
    this.#messages.push(entry);
    for (const client of this.#clients) if (client.topics.has(topic)) this.#deliver(client, entry);
    return true;
  }

  #subscribe(client: Client, topic: string): string {
    client.topics.add(topic);
    // After the response: a client drops messages of a topic until it knows that it is subscribed.
    setImmediate(() => {
      for (const entry of this.#messages) if (entry.topic === topic) this.#deliver(client, entry);
    });
    return nameSubscription(client, topic);
  }

  #deliver(client: Client, { holders, topic, message, publishedAt, attestation }: Message): void {
    if (holders.has(client.id)) return;
    const params = {
      id: nameSubscription(client, topic),
      data: { topic, message, publishedAt, attestation },
    };
    // The client answers with the same id once it has stored the message: only then it counts as delivered.
    const id = ++this.#lastId;
    this.#unconfirmed.set(id, () => holders.add(client.id));
    client.socket.send(JSON.stringify({ id, jsonrpc: '2.0', method: 'irn_subscription', params }));
  }
}

const nameSubscription = ({ id }: Client, topic: string) => hash('sha256', topic + id);

const readQuery = ({ url = '' }: IncomingMessage) => new URL(`http://relay${url}`).searchParams;

/** A client authenticates with a token that it issued itself. Its ID is the token's issuer. */
function readClientId(request: IncomingMessage): string | undefined {
  const [, payload = ''] = readQuery(request).get('auth')?.split('.') ?? [];
  try {
    return JSON.parse(Buffer.from(payload, 'base64url').toString()).iss;
  } catch {
    return undefined;
  }
}

/** A browser sends the page's origin in a header. `openPeer` puts its dApp's origin into the relay URL. */
function readOrigin(request: IncomingMessage): Origin | undefined {
  const query = readQuery(request);
  const origin = query.get('origin') ?? request.headers.origin;
  return origin ? { origin, isScam: query.has('isScam') } : undefined;
}
