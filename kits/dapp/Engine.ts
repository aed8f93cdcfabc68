import { Access } from './Access';
import type { ActionQueue, ClientMetadata } from './ActionQueue';
import { Approvals } from './Approvals';
import { isPage, type RequestOptions, toCallerId } from './caller';
import { Lanes } from './Lanes';
import { isExpired, toRpcError, unauthorized, unknownChain, unsupportedMethod } from './RpcError';
import { READING_METHODS } from './readingMethods';
import { listParams, readChainId, readPersonalSign, toRecord } from './readParams';
import { isFromItsHost, isSameHost, readHost, type Session } from './Session';
import type { SessionsManager } from './SessionsManager';
import { type Keys, Signing } from './Signing';
import { ActionType, RPC_METHODS, SessionType } from './vocabulary';

/** The wallet's functions that the engine calls. */
export interface EngineProvider<Metadata extends ClientMetadata> extends Keys<Metadata> {
  /** Calls a read method on a chain's node. Rejects with `unknownChain` if the wallet has no provider for the chain. */
  fetchFromNode(chainId: number, method: string, params: unknown[]): Promise<unknown>;
}

interface EngineState {
  /** The wallet's current chain. */
  defaultChainId: number;
  supportedChainIds: number[];
  /** The hosts that may call each restricted method. */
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

export interface RpcRequest {
  id?: number | string;
  method: string;
  params?: unknown;
}

export type RpcAnswer = { id?: number | string; jsonrpc: '2.0' } & (
  | { result: unknown; error?: undefined }
  | { error: { code: number; message: string; data?: unknown }; result?: undefined }
);

const ADD_CHAIN = 'wallet_addEthereumChain';

/** The most chain requests of one dApp that run at once. */
const READS_AT_ONCE = 20;

/** Session events after which a dApp may have lost the permission for its queued requests. */
const LOSSES = ['updateSession', 'deleteSession', 'deleteAll'] as const;

/** Answers the requests of dApps: directly, from a chain's node, or after the user's approval. */
export class Engine<Metadata extends ClientMetadata = ClientMetadata> {
  readonly #setup: Setup<Metadata>;
  readonly #access: Access;
  readonly #approvals: Approvals<Metadata>;
  readonly #signing: Signing<Metadata>;
  readonly #reads = new Lanes(READS_AT_ONCE);
  readonly #connecting = new Map<string, Promise<Session>>();
  #state: EngineState;

  constructor(setup: Setup<Metadata>) {
    this.#setup = setup;
    this.#state = setup;
    this.#access = new Access(setup.sessionsManager);
    this.#approvals = new Approvals(setup.actionQueue);
    this.#signing = new Signing(this.#access, this.#approvals, setup.engineProvider);
    for (const loss of LOSSES) {
      setup.sessionsManager.on(loss, () => this.#approvals.withdrawLost());
    }
  }

  /** Restricted methods that `whitelistRpcMethod` doesn't name keep their hosts. */
  updateState(changes: Partial<EngineState>): void {
    const before = this.#state;
    const {
      defaultChainId = before.defaultChainId,
      supportedChainIds = before.supportedChainIds,
      whitelistRpcMethod,
    } = changes;
    this.#state = {
      defaultChainId,
      supportedChainIds,
      whitelistRpcMethod: { ...before.whitelistRpcMethod, ...whitelistRpcMethod },
    };
    if (defaultChainId !== before.defaultChainId) {
      this.#setup.onDefaultChainIdChanged?.(defaultChainId);
    }
  }

  /** Never rejects: a failure is returned as a JSON-RPC error with the request's id. */
  async handleAdvanced({
    options,
    id,
    method,
    params,
  }: RpcRequest & { options: RequestOptions<Metadata> }): Promise<RpcAnswer> {
    const answer = { id, jsonrpc: '2.0' } as const;
    try {
      // A page may ask before the stored sessions are loaded. If they can't be loaded, it is served without them.
      await this.#setup.sessionsManager.init().catch(() => undefined);
      return { ...answer, result: await this.#serve(method, listParams(params), options) };
    } catch (error) {
      return { ...answer, error: toRpcError(error) };
    }
  }

  async #serve(method: string, params: unknown[], options: RequestOptions<Metadata>) {
    const [first, second] = params;
    switch (method) {
      case 'eth_chainId':
        return `0x${options.chainId.toString(16)}`;
      case 'net_version':
        return String(options.chainId);
      case 'eth_accounts':
        return this.#access.findSession(options)?.accounts ?? [];
      case 'eth_requestAccounts':
        return (await this.#connect(options)).accounts;
      case RPC_METHODS.PERSONAL_SIGN:
        return this.#signing.signMessage(...readPersonalSign(params), options);
      case RPC_METHODS.SIGN:
        return this.#signing.signMessage(first, second, options);
      case RPC_METHODS.SIGN_TYPED_DATA:
      case RPC_METHODS.SIGN_TYPED_DATA_V4:
        return this.#signing.signTypedData(first, second, options);
      case RPC_METHODS.SEND_TRANSACTION:
        if (!this.#hasChain(options.chainId)) throw unknownChain();
        return this.#signing.sendTransaction(first, options);
      case RPC_METHODS.AUTHENTICATE:
        return this.#signing.authenticate(first, options);
      case 'wallet_switchEthereumChain':
        return this.#switchChain(readChainId(first), options);
      case ADD_CHAIN:
        return this.#addChain(readChainId(first), options);
      case RPC_METHODS.REQUEST_PAGE:
        return this.#serveFirstPartyPage(method, ActionType.CUSTOM, first, options);
      case RPC_METHODS.GET_CUSTOM_DATA:
        return this.#serveFirstPartyPage(method, ActionType.GET_CUSTOM_DATA, first, options);
      case RPC_METHODS.EXEC_CUSTOM_ACTION:
        return this.#serveFirstPartyPage(method, ActionType.EXEC_CUSTOM_ACTION, first, options);
      default:
        if (!READING_METHODS.has(method)) throw unsupportedMethod(method);
        return this.#reads.run(toCallerId(options), () =>
          this.#setup.engineProvider.fetchFromNode(options.chainId, method, params),
        );
    }
  }

  /** If a page asks several times at once, the user still gets one prompt. */
  async #connect(options: RequestOptions<Metadata>): Promise<Session> {
    const known = this.#access.findSession(options);
    // If all accounts of the session were removed, the page may ask for others.
    if (known?.accounts.length) return known;
    const host = readHost(options.clientMetadata.url);
    if (!isPage(options) || !host) throw unauthorized();
    const caller = toCallerId(options);
    const asked =
      this.#connecting.get(caller) ??
      this.#openSession(host, options).finally(() => this.#connecting.delete(caller));
    this.#connecting.set(caller, asked);
    try {
      return await asked;
    } catch (error) {
      // Another page of this site had asked first, and the user has left that page. This page still waits, so it asks
      // again.
      if (isExpired(error) && !options.signal?.aborted) return this.#connect(options);
      throw error;
    }
  }

  async #openSession(host: string, options: RequestOptions<Metadata>): Promise<Session> {
    const { connectMethod, clientMetadata } = options;
    const granted = (await this.#approvals.inTurn(options, () =>
      this.#approvals.ask(ActionType.SESSION_REQUEST, { connectMethod }, options),
    )) as { accounts: string[]; chainIds: number[] };
    const { name = '', url = '', icon } = clientMetadata;
    return this.#setup.sessionsManager.addSession({
      ...granted,
      id: toCallerId(options),
      type: SessionType.INJECTED,
      connectMethod,
      metadata: { name, origin: new URL(url).origin, icons: icon ? [icon] : [] },
      isWhitelisted: this.#setup.whitelistDomains.some(own => isSameHost(own, host)),
    });
  }

  async #switchChain(chainId: number, options: RequestOptions<Metadata>): Promise<null> {
    if (!this.#hasChain(chainId)) throw unknownChain();
    const right = () => this.#requireSession(options);
    right();
    return this.#approvals.inTurn(options, async () => {
      // An earlier request may already have switched to this chain.
      if (right().chainIds[0] === chainId) return null;
      await this.#approvals.ask(ActionType.SWITCH_CHAIN, { chainId }, options, right);
      const { id, chainIds } = this.#requireSession(options);
      const others = chainIds.filter(known => known !== chainId);
      await this.#setup.sessionsManager.updateSession(id, { chainIds: [chainId, ...others] });
      return null;
    });
  }

  /** DApps can't add networks. A sheet tells the user so, and the dApp gets an "unsupported method" error. */
  async #addChain(chainId: number, options: RequestOptions<Metadata>): Promise<null> {
    const right = () => this.#requireSession(options);
    right();
    if (this.#hasChain(chainId)) return null;
    await this.#approvals.inTurn(options, async () => {
      right();
      await this.#approvals.ask(ActionType.ADD_CHAIN, { chainId }, options, right);
    });
    throw unsupportedMethod(ADD_CHAIN);
  }

  async #serveFirstPartyPage(
    method: string,
    type: ActionType,
    request: unknown,
    options: RequestOptions<Metadata>,
  ): Promise<unknown> {
    const { url } = options.clientMetadata;
    const hosts = this.#state.whitelistRpcMethod[method] ?? [];
    const isOwn = isFromItsHost(url) && hosts.some(own => isSameHost(own, readHost(url)));
    if (!isPage(options) || !isOwn) throw unauthorized();
    const payload = toRecord(request);
    return (await this.#approvals.order(type, payload, options)) ?? null;
  }

  #requireSession(options: RequestOptions<Metadata>): Session {
    const session = this.#access.findSession(options);
    if (!session) throw unauthorized();
    return session;
  }

  #hasChain(chainId: number): boolean {
    const { defaultChainId, supportedChainIds } = this.#state;
    return chainId === defaultChainId || supportedChainIds.includes(chainId);
  }
}
