/*
 * Forwards the requests for one chain to a `NodeProvider` that is imported on demand. The methods
 * first await `load()`, which starts the import and keeps its promise, so that later requests use
 * the same provider. A failed import or `destroy()` clears this promise, and the next request
 * starts afresh. The imports here are for types only: a normal import of `NodeProvider` would load
 * ethers at once.
 */
import type {
  AddressLike,
  BigNumberish,
  BlockTag,
  Filter,
  FilterByBlockHash,
  Listener,
  Provider,
  ProviderEvent,
  TransactionRequest,
} from 'ethers';
import type { ChainNode } from './fetchFromNode';
import type { NodeProvider, SentTransaction } from './NodeProvider';

/**
 * A provider that exists at once but loads ethers only with its first request. Signers and contracts of ethers accept
 * it.
 */
export class ChainProvider implements Provider {
  readonly #node: ChainNode;
  /**
   * Undefined before the first request, after a failed import and after `destroy()`. It holds the
   * promise, not the provider, so that requests made during the import share it.
   */
  #loading: Promise<NodeProvider> | undefined;

  constructor(node: ChainNode) {
    this.#node = node;
  }

  /**
   * Contracts and signers of ethers look here for their provider. They get this object, so
   * connecting them doesn't load ethers yet.
   */
  get provider(): this {
    return this;
  }

  /** The underlying ethers provider, for code that needs its class. */
  load(): Promise<NodeProvider> {
    // The promise is stored before anything is awaited, so two requests made together can't create
    // two providers.
    this.#loading ??= import('./NodeProvider').then(
      ({ NodeProvider }) => new NodeProvider(this.#node),
      error => {
        // The import fails if a browser is offline. The next request tries it again.
        this.#loading = undefined;
        // Requests that already wait for this import still fail. Only later ones profit from the
        // new attempt.
        throw error;
      },
    );
    return this.#loading;
  }

  /** Cancels all pending requests. The next request creates a new ethers provider. */
  destroy(): void {
    // Nothing is imported just to be destroyed. If the import is still running, its provider is
    // destroyed as soon as it exists.
    void this.#loading?.then(provider => provider.destroy());
    this.#loading = undefined;
  }

  /**
   * If ethers can't be loaded, this rejects with the import's error, as do the other methods that
   * await `load()`.
   */
  async send(method: string, params: unknown[] | Record<string, unknown>) {
    return (await this.load()).send(method, params);
  }

  /** Calls a method once for each list of parameters, all in one request. Failed calls return `undefined`. */
  async sendMany(method: string, lists: unknown[][]): Promise<unknown[]> {
    return (await this.load()).sendMany(method, lists);
  }

  async getBlockNumber() {
    return (await this.load()).getBlockNumber();
  }
  async getNetwork() {
    return (await this.load()).getNetwork();
  }
  async getFeeData() {
    return (await this.load()).getFeeData();
  }

  async getBalance(address: AddressLike, blockTag?: BlockTag) {
    return (await this.load()).getBalance(address, blockTag);
  }
  async getTransactionCount(address: AddressLike, blockTag?: BlockTag) {
    return (await this.load()).getTransactionCount(address, blockTag);
  }
  async getCode(address: AddressLike, blockTag?: BlockTag) {
    return (await this.load()).getCode(address, blockTag);
  }
  async getStorage(address: AddressLike, position: BigNumberish, blockTag?: BlockTag) {
    return (await this.load()).getStorage(address, position, blockTag);
  }

  async estimateGas(transaction: TransactionRequest) {
    return (await this.load()).estimateGas(transaction);
  }
  async call(transaction: TransactionRequest) {
    return (await this.load()).call(transaction);
  }
  async broadcastTransaction(signedTransaction: string) {
    return (await this.load()).broadcastTransaction(signedTransaction);
  }

  async getBlock(hashOrTag: BlockTag, withTransactions?: boolean) {
    return (await this.load()).getBlock(hashOrTag, withTransactions);
  }
  async getTransaction(hash: string) {
    return (await this.load()).getTransaction(hash);
  }
  async getTransactionReceipt(hash: string) {
    return (await this.load()).getTransactionReceipt(hash);
  }
  async getTransactionResult(hash: string) {
    return (await this.load()).getTransactionResult(hash);
  }
  async getLogs(filter: Filter | FilterByBlockHash) {
    return (await this.load()).getLogs(filter);
  }

  async resolveName(name: string) {
    return (await this.load()).resolveName(name);
  }
  async lookupAddress(address: string) {
    return (await this.load()).lookupAddress(address);
  }

  /**
   * The time limit starts only after ethers has loaded, because `NodeProvider` measures it from
   * its own call.
   */
  async waitForTransaction(hash: string, confirmations?: number, timeoutMs?: number) {
    return (await this.load()).waitForTransaction(hash, confirmations, timeoutMs);
  }
  /**
   * `NodeProvider` answers `false` if the chain doesn't respond, but a failed import still rejects
   * here.
   */
  async isReplaced(sent: SentTransaction) {
    return (await this.load()).isReplaced(sent);
  }
  async waitForBlock(blockTag?: BlockTag) {
    return (await this.load()).waitForBlock(blockTag);
  }

  /**
   * Returns this object, not the inner provider, so that chained calls also work after
   * `destroy()`. The listeners belong to the inner provider: after `destroy()`, they must be added
   * again.
   */
  async on(event: ProviderEvent, listener: Listener) {
    await (await this.load()).on(event, listener);
    return this;
  }
  async once(event: ProviderEvent, listener: Listener) {
    await (await this.load()).once(event, listener);
    return this;
  }
  async off(event: ProviderEvent, listener?: Listener) {
    await (await this.load()).off(event, listener);
    return this;
  }
  addListener(event: ProviderEvent, listener: Listener) {
    return this.on(event, listener);
  }
  removeListener(event: ProviderEvent, listener: Listener) {
    return this.off(event, listener);
  }
  async removeAllListeners(event?: ProviderEvent) {
    await (await this.load()).removeAllListeners(event);
    return this;
  }
  async emit(event: ProviderEvent, ...values: unknown[]) {
    return (await this.load()).emit(event, ...values);
  }
  /**
   * Even this question loads ethers if no request has done so yet.
   */
  async listenerCount(event?: ProviderEvent) {
    return (await this.load()).listenerCount(event);
  }
  async listeners(event?: ProviderEvent) {
    return (await this.load()).listeners(event);
  }
}
