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
import { askNode, type ChainNode } from './askNode';
import { ChainUnavailableError } from './ChainUnavailableError';
import { getNodeError, isUnknownPending, type NodeError, toGethError } from './nodeError';

/** What is remembered of a transaction that was sent. */
export type SentTransaction = Pick<TransactionResponse, 'hash' | 'from' | 'nonce'>;

const LOOK_PAUSE_MS = 1_000;
/** So many in a row come from each of some nodes, also from the last to hear of a block. */
const DENIALS_OF_ALL_NODES = 15;

/** What a chain answers with a number. None of them needs more than 256 bits. */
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
 * The EVM library's provider of one chain; requests that are made together go out as one batch.
 * The library gets neither the node's address, which its errors would quote, nor its own settings
 * of known networks, which ask third parties for fees.
 */
export class NodeProvider extends JsonRpcProvider {
  readonly #node: ChainNode;

  constructor(node: ChainNode) {
    const network = new Network(`chain ${node.chainId}`, node.chainId);
    super(undefined, network, {
      staticNetwork: network,
      // A cached nonce or balance is wrong right after a transaction.
      cacheTimeout: -1,
      // What is asked at once is one batch; a wait for more would slow every single read down.
      batchStallTime: 0,
    });
    this.#node = node;
  }

  override async _send(payload: JsonRpcPayload | JsonRpcPayload[]): Promise<JsonRpcResult[]> {
    return (await askNode(this.#node, [payload].flat())) as JsonRpcResult[];
  }

  /** Runs a method once for each list of parameters, all in one request. What fails gives nothing. */
  async sendMany(method: string, lists: unknown[][]): Promise<unknown[]> {
    const payloads = lists.map((params, id) => ({ jsonrpc: '2.0' as const, id, method, params }));
    const answers = await this._send(payloads);
    const results = new Map(answers.map(({ id, result }) => [id, result]));
    return payloads.map(({ id }) => results.get(id) ?? undefined);
  }

  override getRpcError(payload: JsonRpcPayload, { error }: { error: NodeError | Error }): Error {
    if (error instanceof Error) return error;
    const refusal = this.#toLibraryError(payload, toGethError(error, payload.method));
    // Whoever passes it on, to a dApp, passes on what the node itself has said.
    return Object.assign(refusal, { info: { error, payload } });
  }

  /** What the library can't put into words would fail the whole batch, other people's requests included. */
  #toLibraryError(payload: JsonRpcPayload, error: NodeError): Error {
    try {
      return super.getRpcError(payload, { id: payload.id, error } as JsonRpcError);
    } catch {
      return makeError('The chain refused', 'UNKNOWN_ERROR', { error, payload });
    }
  }

  /** A balance of some million digits would keep the wallet from answering, and again at each start. */
  override async _perform(request: PerformActionRequest) {
    const answer = await super._perform(request);
    const isImpossible = COUNTS.includes(request.method) && !NUMBER.test(String(answer));
    if (!isImpossible) return answer;
    throw new ChainUnavailableError(this.#node.chainId, 'gave an impossible number');
  }

  /**
   * Some nodes don't know what waits, and count what is mined. After any other failure that count could have a payment
   * push out another device's.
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

  /** Rollups tell what they have taken for the data beside the fee for the gas. */
  override _wrapTransactionReceipt(
    told: TransactionReceiptParams & { l1Fee?: unknown },
    network: Network,
  ) {
    const receipt = super._wrapTransactionReceipt(told, network);
    if (!isHexString(told.l1Fee) || !Number(told.l1Fee)) return receipt;
    return Object.defineProperty(receipt, 'fee', { value: receipt.fee + BigInt(told.l1Fee) });
  }

  /** The library takes whatever transaction a node tells of for the one that was asked for. */
  #requireSame<Answer extends { hash: string }>(hash: string, answer: Answer | null) {
    if (!answer || answer.hash.toLowerCase() === hash.toLowerCase()) return answer;
    throw new ChainUnavailableError(this.#node.chainId, 'told of another transaction');
  }

  /**
   * Gives the receipt, or null when the time is over: the transaction may still be mined. The library's own
   * way hangs after a lost answer until the next block, which a quiet chain doesn't make.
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
        // It is one confirmation by itself. Whoever asked for the last block might ask a node that doesn't know it yet.
        const isEnough = !confirmations || confirmations === 1;
        if (receipt && (isEnough || (await receipt.confirmations()) >= confirmations)) {
          return receipt;
        }
      } catch {
        // A chain that can't be asked for a while is no failure.
      }
      if (timeSince(start) + LOOK_PAUSE_MS > (limitMs ?? Number.POSITIVE_INFINITY)) return null;
      await sleep(LOOK_PAUSE_MS);
    }
  }

  /**
   * Whether another transaction took the nonce of this one, which then is never mined. Says no while
   * the chain can't be asked.
   */
  async isReplaced({ hash, from, nonce }: SentTransaction): Promise<boolean> {
    try {
      if ((await this.getTransactionCount(from)) <= nonce) return false;
      // Of the nodes behind one address, one may know the new nonce and another not yet the receipt, and even what is
      // asked together may be answered by both. Answers are counted, not seconds: phones sleep.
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
