import { createQueue } from '../wallet/createQueue';
import type { TypedData } from '../wallet/signing/typedData';
import type { ActionQueue, ClientMetadata } from './ActionQueue';
import { createLanes } from './createLanes';
import {
  invalidParams,
  toRpcError,
  unauthorized,
  unknownChain,
  unsupportedMethod,
  userRejected,
} from './RpcError';
import { READING_METHODS } from './readingMethods';
import { readMessage, readTypedData } from './readMessage';
import {
  type DappTransaction,
  listParams,
  readAddress,
  readQuantity,
  readTransaction,
  toRecord,
} from './readParams';
import { isSameHost, readHost, type Session } from './Session';
import type { SessionsManager } from './SessionsManager';
import { ActionType, ConnectMethod, RPC_METHODS, SessionType } from './vocabulary';

/** What the engine needs of the wallet. */
export interface EngineProvider<Metadata extends ClientMetadata> {
  /** Runs a reading method on a chain. */
  ask(chainId: number, method: string, params: unknown[]): Promise<unknown>;
  /** Nothing for an account that can't sign here. */
  getSigner(address: string): Promise<DappSigner | undefined>;
  /** Signs and sends exactly this, and gives the hash. */
  sendTransaction(request: unknown, metadata: Metadata): Promise<string>;
}

interface DappSigner {
  signMessage(message: string | Uint8Array): Promise<string>;
  signTypedDataV4(data: TypedData): Promise<string>;
}

interface EngineState {
  defaultChainId: number;
  supportedChainIds: number[];
  /** The hosts that may call each of the methods that only some may call. */
  whitelistRpcMethod: Record<string, string[]>;
}

interface Setup<Metadata extends ClientMetadata> extends EngineState {
  actionQueue: ActionQueue<Metadata>;
  sessionsManager: SessionsManager;
  engineProvider: EngineProvider<Metadata>;
  /** Hosts that the user can't disconnect. */
  whitelistDomains: string[];
  onDefaultChainIdChanged?: (chainId: number) => void;
}

export interface RequestOptions<Metadata extends ClientMetadata> {
  /** The chain on which the dApp works. */
  chainId: number;
  connectMethod: ConnectMethod;
  clientMetadata: Metadata;
  /** Of a request that came by WalletConnect. */
  wcSessionTopic?: string;
}

export interface RpcRequest {
  id?: number | string;
  method: string;
  params?: unknown;
}

export type RpcAnswer = { id?: number | string; jsonrpc: '2.0' } & (
  | { result: unknown; error?: undefined }
  | { error: { code: number; message: string; data?: unknown }; result?: undefined }
);

/** So many sheets may wait for one dApp, and so many of its questions to the chains be under way. */
const SHEETS_AT_ONCE = 3;
const READS_AT_ONCE = 20;

/** Serves what dApps ask for: by itself, from the chains, or once the user has agreed. */
export class Engine<Metadata extends ClientMetadata = ClientMetadata> {
  readonly #setup: Setup<Metadata>;
  readonly #forUser = createLanes(SHEETS_AT_ONCE);
  readonly #forChain = createLanes(READS_AT_ONCE);
  readonly #connecting = new Map<string, Promise<Session>>();
  readonly #senders = new Map<string, ReturnType<typeof createQueue>>();
  #state: EngineState;

  constructor(setup: Setup<Metadata>) {
    this.#setup = setup;
    this.#state = setup;
  }

  /** Hosts of a method that the server doesn't name keep what they may do. */
  updateState({ whitelistRpcMethod, ...changes }: Partial<EngineState>): void {
    const before = this.#state;
    this.#state = {
      ...before,
      ...changes,
      whitelistRpcMethod: { ...before.whitelistRpcMethod, ...whitelistRpcMethod },
    };
    const { defaultChainId } = this.#state;
    if (defaultChainId !== before.defaultChainId) {
      this.#setup.onDefaultChainIdChanged?.(defaultChainId);
    }
  }

  /** Answers each request once, by its own id. It never fails: a failure is an answer too. */
  async handleAdvanced({
    options,
    id,
    method,
    params,
  }: RpcRequest & { options: RequestOptions<Metadata> }): Promise<RpcAnswer> {
    const answer = { id, jsonrpc: '2.0' } as const;
    try {
      return { ...answer, result: await this.#serve(method, listParams(params), options) };
    } catch (error) {
      return { ...answer, error: toRpcError(error) };
    }
  }

  #serve(method: string, params: unknown[], options: RequestOptions<Metadata>): Promise<unknown> {
    const [first, second] = params;
    switch (method) {
      case 'eth_chainId':
        return Promise.resolve(`0x${options.chainId.toString(16)}`);
      case 'net_version':
        return Promise.resolve(String(options.chainId));
      case 'eth_accounts':
        return Promise.resolve(this.#findSession(options)?.accounts ?? []);
      case 'eth_requestAccounts':
        return this.#connect(options).then(({ accounts }) => accounts);
      case RPC_METHODS.PERSONAL_SIGN:
        return this.#signMessage(second, first, options);
      case RPC_METHODS.SIGN:
        return this.#signMessage(first, second, options);
      case RPC_METHODS.SIGN_TYPED_DATA:
      case RPC_METHODS.SIGN_TYPED_DATA_V4:
        return this.#signTypedData(first, second, options);
      case RPC_METHODS.SEND_TRANSACTION:
        return this.#sendTransaction(first, options);
      case 'wallet_switchEthereumChain':
        return this.#switchChain(first, options);
      case 'wallet_addEthereumChain':
        return this.#addChain(first, options);
      case RPC_METHODS.AUTHENTICATE:
        return this.#authenticate(first, options);
      case RPC_METHODS.REQUEST_PAGE:
        return this.#custom(method, ActionType.CUSTOM, first, options);
      case RPC_METHODS.GET_CUSTOM_DATA:
        return this.#custom(method, ActionType.GET_CUSTOM_DATA, first, options);
      case RPC_METHODS.EXEC_CUSTOM_ACTION:
        return this.#custom(method, ActionType.EXEC_CUSTOM_ACTION, first, options);
      default:
        return this.#read(method, params, options);
    }
  }

  async #read(method: string, params: unknown[], options: RequestOptions<Metadata>) {
    if (!READING_METHODS.has(method)) throw unsupportedMethod();
    return this.#forChain(toClient(options), () =>
      this.#setup.engineProvider.ask(options.chainId, method, params),
    );
  }

  /** A page never acts by the session of a peer that has its host, nor the reverse. */
  #findSession({ wcSessionTopic, clientMetadata }: RequestOptions<Metadata>): Session | undefined {
    const { sessionsManager } = this.#setup;
    if (wcSessionTopic !== undefined) return sessionsManager.getSession(wcSessionTopic);
    return sessionsManager
      .getSessionsByHostname(readHost(clientMetadata.url))
      .find(({ type }) => type === SessionType.INJECTED);
  }

  /** Checked before the user is asked, and again before anything is signed: a session may end meanwhile. */
  #requireSession(address: string, options: RequestOptions<Metadata>): Session {
    const session = this.#findSession(options);
    if (!session?.mayUse(address)) throw unauthorized();
    return session;
  }

  async #askUser(
    type: ActionType,
    payload: unknown,
    { clientMetadata }: RequestOptions<Metadata>,
  ): Promise<unknown> {
    const { actionQueue } = this.#setup;
    const id = actionQueue.addAction({ type, payload, metadata: clientMetadata });
    const decision = await actionQueue.watch(id);
    if (decision.status === 'rejected') throw userRejected();
    return decision.result;
  }

  /** However often a page asks at once, the user is asked once. */
  async #connect(options: RequestOptions<Metadata>): Promise<Session> {
    const known = this.#findSession(options);
    if (known) return known;
    if (options.wcSessionTopic !== undefined) throw unauthorized();
    const client = toClient(options);
    if (!client) throw unauthorized();
    const asked =
      this.#connecting.get(client) ??
      this.#openSession(client, options).finally(() => this.#connecting.delete(client));
    this.#connecting.set(client, asked);
    return asked;
  }

  async #openSession(host: string, options: RequestOptions<Metadata>): Promise<Session> {
    const { connectMethod, clientMetadata } = options;
    const granted = (await this.#forUser(host, () =>
      this.#askUser(ActionType.SESSION_REQUEST, { connectMethod }, options),
    )) as { accounts: string[]; chainIds: number[] };
    const { name = '', url = '', icon } = clientMetadata;
    return this.#setup.sessionsManager.addSession({
      ...granted,
      id: `page-${host}`,
      type: SessionType.INJECTED,
      connectMethod,
      metadata: { name, origin: new URL(url).origin, icons: icon ? [icon] : [] },
      isWhitelisted: this.#setup.whitelistDomains.includes(host),
    });
  }

  async #sign(
    address: string,
    options: RequestOptions<Metadata>,
    type: ActionType,
    message: string,
    sign: (signer: DappSigner) => Promise<string>,
  ): Promise<string> {
    this.#requireSession(address, options);
    return this.#forUser(toClient(options), async () => {
      this.#requireSession(address, options);
      await this.#askUser(type, { message, address }, options);
      const session = this.#requireSession(address, options);
      const signer = await this.#setup.engineProvider.getSigner(address.toLowerCase());
      if (!signer) throw unauthorized();
      this.#setup.sessionsManager.touch(session.id);
      return sign(signer);
    });
  }

  async #signMessage(from: unknown, message: unknown, options: RequestOptions<Metadata>) {
    const { signed, text } = readMessage(message);
    return this.#sign(readAddress(from), options, ActionType.SIGN_MESSAGE, text, signer =>
      signer.signMessage(signed),
    );
  }

  async #signTypedData(from: unknown, data: unknown, options: RequestOptions<Metadata>) {
    const address = readAddress(from);
    const { signed, text } = readTypedData(data, options.chainId);
    return this.#sign(address, options, ActionType.SIGN_TYPED_DATA, text, signer =>
      signer.signTypedDataV4(signed),
    );
  }

  /** One after another for each account: the sheet of the next shows the nonce that it will have. */
  async #sendTransaction(request: unknown, options: RequestOptions<Metadata>): Promise<string> {
    const active = this.#findSession(options)?.accounts[0];
    const txRequest = readTransaction(request, options.chainId, active);
    const { from } = txRequest;
    this.#requireSession(from, options);
    const inTurn = this.#senders.get(from) ?? createQueue();
    this.#senders.set(from, inTurn);
    return this.#forUser(toClient(options), () =>
      inTurn(async () => {
        this.#requireSession(from, options);
        const payload: { txRequest: DappTransaction } = { txRequest };
        const approved = await this.#askUser(ActionType.SIGN_TRANSACTION, payload, options);
        const session = this.#requireSession(from, options);
        this.#setup.sessionsManager.touch(session.id);
        const { txRequest: shown } = approved as { txRequest: unknown };
        return this.#setup.engineProvider.sendTransaction(shown, options.clientMetadata);
      }),
    );
  }

  async #switchChain(wanted: unknown, options: RequestOptions<Metadata>): Promise<null> {
    const chainId = readChainId(wanted);
    if (!this.#state.supportedChainIds.includes(chainId)) throw unknownChain();
    if (!this.#findSession(options)) throw unauthorized();
    if (chainId === options.chainId) return null;
    return this.#forUser(toClient(options), async () => {
      await this.#askUser(ActionType.SWITCH_CHAIN, { chainId }, options);
      const session = this.#findSession(options);
      if (!session) throw unauthorized();
      const others = session.chainIds.filter(known => known !== chainId);
      await this.#setup.sessionsManager.updateSession(session.id, {
        chainIds: [chainId, ...others],
      });
      return null;
    });
  }

  /** The wallet adds no networks for dApps, and says so to both sides. */
  async #addChain(wanted: unknown, options: RequestOptions<Metadata>): Promise<null> {
    if (this.#state.supportedChainIds.includes(readChainId(wanted))) return null;
    await this.#forUser(toClient(options), () =>
      this.#askUser(ActionType.ADD_CHAIN, undefined, options),
    );
    throw unsupportedMethod();
  }

  /** Connects and signs in at once. Only peers have it: their session follows from the answer. */
  async #authenticate(payload: unknown, options: RequestOptions<Metadata>) {
    if (options.connectMethod === ConnectMethod.INJECTED) throw unsupportedMethod();
    return this.#forUser(toClient(options), async () => {
      const agreed = await this.#askUser(ActionType.AUTHENTICATE, toRecord(payload), options);
      const { account, message } = agreed as { account: string; message: string };
      const signer = await this.#setup.engineProvider.getSigner(account.toLowerCase());
      if (!signer) throw unauthorized();
      return { signature: await signer.signMessage(message), account };
    });
  }

  async #custom(
    method: string,
    type: ActionType,
    params: unknown,
    options: RequestOptions<Metadata>,
  ): Promise<unknown> {
    const host = readHost(options.clientMetadata.url);
    const hosts = this.#state.whitelistRpcMethod[method] ?? [];
    if (!hosts.some(listed => isSameHost(listed, host))) throw unauthorized();
    return (await this.#forUser(host, () => this.#askUser(type, params, options))) ?? null;
  }
}

/** Whose requests wait for each other. */
const toClient = ({ wcSessionTopic, clientMetadata }: RequestOptions<ClientMetadata>): string =>
  wcSessionTopic ?? readHost(clientMetadata.url);

function readChainId(params: unknown): number {
  const chainId = readQuantity(toRecord(params).chainId, 'chainId');
  if (chainId === undefined) throw invalidParams('The request lacks its chain');
  return Number(chainId);
}
