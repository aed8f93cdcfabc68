import {
  type AddressLike,
  type BlockTag,
  isHexString,
  type JsonRpcError,
  type JsonRpcPayload,
  JsonRpcProvider,
  type JsonRpcResult,
  makeError,
  Network,
  type PerformActionRequest,
  type TransactionReceipt,
  type TransactionReceiptParams,
  type TransactionResponse,
} from 'ethers';
import { timeSince } from '../timeSince';
import { ChainUnavailableError } from './ChainUnavailableError';
import { type ChainNode, fetchFromNode } from './fetchFromNode';
import { getNodeError, isUnknownPending, type NodeError, SENDING, toGethError } from './nodeError';

/** The fields that identify a sent transaction. */
export type SentTransaction = Pick<TransactionResponse, 'hash' | 'from' | 'nonce'>;

const LOOK_PAUSE_MS = 1_000;
/**
 * One URL may lead to several nodes. After this many responses in a row without a receipt, very likely each of them has
 * answered, even the slowest.
 */
const DENIALS_OF_ALL_NODES = 15;

/** Requests whose result is a number of at most 256 bits. */
const COUNTS = [
  'getBalance',
  'getTransactionCount',
  'estimateGas',
  'getGasPrice',
  'getPriorityFee',
];
const NUMBER = /^(0x)?[\da-f]{1,64}$/i;

const sleep = (ms: number) => new Promise(resolve => setTimeout(resolve, ms));

/**
 * The ethers provider of one chain. Simultaneous requests are sent as one batch.
 *
 * ethers doesn't get the node's URL, because its errors would quote the URL. The built-in settings of ethers for known
 * networks aren't used, because they ask third parties for fees.
 */
export class NodeProvider extends JsonRpcProvider {
  readonly #node: ChainNode;

  constructor(node: ChainNode) {
    const network = new Network(`chain ${node.chainId}`, node.chainId);
    super(undefined, network, {
      staticNetwork: network,
      // A cached nonce or balance is wrong right after a transaction.
      cacheTimeout: -1,
      // Simultaneous requests still form one batch. Waiting for more would delay every request.
      batchStallTime: 0,
    });
    this.#node = node;
  }

  override async _send(payload: JsonRpcPayload | JsonRpcPayload[]): Promise<JsonRpcResult[]> {
    return (await fetchFromNode(this.#node, [payload].flat())) as JsonRpcResult[];
  }

  /**
   * Broadcasts a transaction at once. ethers sends every request from a timer, and Android stops timers while the app
   * isn't in front. The payment would then wait until the user comes back.
   */
  override async send(
    ...[method, params]: Parameters<JsonRpcProvider['send']>
  ): ReturnType<JsonRpcProvider['send']> {
    if (method !== SENDING) return super.send(method, params);
    const payload = { jsonrpc: '2.0' as const, id: 0, method, params };
    const [answer] = await fetchFromNode(this.#node, [payload]);
    if (answer && 'error' in answer) throw this.getRpcError(payload, answer);
    return answer?.result;
  }

  /** Calls a method once for each list of parameters, all in one request. Failed calls return `undefined`. */
  async sendMany(method: string, lists: unknown[][]): Promise<unknown[]> {
    const payloads = lists.map((params, id) => ({ jsonrpc: '2.0' as const, id, method, params }));
    const answers = await this._send(payloads);
    const results = new Map(answers.map(({ id, result }) => [id, result]));
    return payloads.map(({ id }) => results.get(id) ?? undefined);
  }

  override getRpcError(payload: JsonRpcPayload, { error }: { error: NodeError | Error }): Error {
    if (error instanceof Error) return error;
    const refusal = this.#toLibraryError(payload, toGethError(error, payload.method));
    // dApps get the node's original error from here.
    return Object.assign(refusal, { info: { error, payload } });
  }

  /**
   * ethers may throw while it converts a strange error. That would fail the whole batch, including the requests of
   * other callers.
   */
  #toLibraryError(payload: JsonRpcPayload, error: NodeError): Error {
    try {
      return super.getRpcError(payload, { id: payload.id, error } as JsonRpcError);
    } catch {
      return makeError('The chain refused', 'UNKNOWN_ERROR', { error, payload });
    }
  }

  /** Rejects impossible numbers: a balance with millions of digits would freeze the wallet, and again at each start. */
  override async _perform(request: PerformActionRequest) {
    const answer = await super._perform(request);
    const isImpossible = COUNTS.includes(request.method) && !NUMBER.test(String(answer));
    if (!isImpossible) return answer;
    throw new ChainUnavailableError(this.#node.chainId, 'gave an impossible number');
  }

  /**
   * Some nodes don't support the "pending" block tag. Only for these nodes, "latest" is used instead. After any other
   * failure, the nonce for "latest" could replace a pending payment that another device has sent.
   */
  override async getTransactionCount(address: AddressLike, blockTag?: BlockTag): Promise<number> {
    try {
      return await super.getTransactionCount(address, blockTag);
    } catch (failure) {
      const error = getNodeError(failure);
      if (blockTag !== 'pending' || !error || !isUnknownPending(error)) throw failure;
      return super.getTransactionCount(address, 'latest');
    }
  }

  override async getTransaction(hash: string): Promise<TransactionResponse | null> {
    return this.#requireSame(hash, await super.getTransaction(hash));
  }

  override async getTransactionReceipt(hash: string): Promise<TransactionReceipt | null> {
    return this.#requireSame(hash, await super.getTransactionReceipt(hash));
  }

  /** Adds the L1 data fee of a rollup to the receipt's `fee`. */
  override _wrapTransactionReceipt(
    told: TransactionReceiptParams & { l1Fee?: unknown },
    network: Network,
  ) {
    const receipt = super._wrapTransactionReceipt(told, network);
    if (!isHexString(told.l1Fee) || !Number(told.l1Fee)) return receipt;
    return Object.defineProperty(receipt, 'fee', { value: receipt.fee + BigInt(told.l1Fee) });
  }

  /** Throws if the node returned another transaction: ethers doesn't check the hash. */
  #requireSame<Answer extends { hash: string }>(hash: string, answer: Answer | null) {
    if (!answer || answer.hash.toLowerCase() === hash.toLowerCase()) return answer;
    throw new ChainUnavailableError(this.#node.chainId, 'told of another transaction');
  }

  /**
   * Returns the receipt, or `null` once the time is over: the transaction may still be mined. The method of ethers
   * hangs after a lost response until the next block, which may take long on a quiet chain.
   */
  override async waitForTransaction(
    hash: string,
    confirmations?: number | null,
    limitMs?: number | null,
  ): Promise<TransactionReceipt | null> {
    const start = Date.now();
    for (;;) {
      try {
        const receipt = await this.getTransactionReceipt(hash);
        // The receipt itself is one confirmation. Comparing it with the latest block could fail at a node that is
        // behind.
        const isEnough = !confirmations || confirmations === 1;
        if (receipt && (isEnough || (await receipt.confirmations()) >= confirmations)) {
          return receipt;
        }
      } catch {
        // The node may be unreachable for a while: try again.
      }
      if (timeSince(start) + LOOK_PAUSE_MS > (limitMs ?? Number.POSITIVE_INFINITY)) return null;
      await sleep(LOOK_PAUSE_MS);
    }
  }

  /**
   * Whether another transaction has taken this one's nonce, so that this one can never be mined. `false` if the chain
   * doesn't respond.
   */
  async isReplaced({ hash, from, nonce }: SentTransaction): Promise<boolean> {
    try {
      if ((await this.getTransactionCount(from)) <= nonce) return false;
      // One URL may lead to several nodes. One of them may know the new nonce while another still lacks the receipt,
      // and both may answer parts of the same batch. So the receipt is requested several times. The responses are
      // counted, not the seconds, because phones sleep.
      for (let denials = 0; denials < DENIALS_OF_ALL_NODES; denials += 1) {
        if (denials > 0) await sleep(LOOK_PAUSE_MS);
        const [next, receipt] = await Promise.all([
          this.getTransactionCount(from),
          this.getTransactionReceipt(hash),
        ]);
        if (receipt || next <= nonce) return false;
      }
      return true;
    } catch {
      return false;
    }
  }
}
