import {
  isError,
  type JsonRpcError,
  type JsonRpcPayload,
  JsonRpcProvider,
  type JsonRpcResult,
  makeError,
  Network,
  type PerformActionRequest,
  Transaction,
  type TransactionReceipt,
  type TransactionResponse,
} from 'ethers';
import { timeSince } from '../timeSince';
import { askNode, type ChainNode, ChainUnavailableError } from './askNode';
import { countStops, DELIVERY_LIMIT_MS } from './deliveries';

/** What is remembered of a transaction that was sent. */
export type SentTransaction = Pick<TransactionResponse, 'hash' | 'from' | 'nonce'>;

const LOOK_PAUSE_MS = 1_000;

const FIRST_PAUSE_MS = 500;

/** The transactions that a node has said to have, whichever provider handed them in. */
const taken = new Set<string>();

/** What nodes say of a transaction that they have, each in its own words. */
const ALREADY_THERE = /already ?(known|imported)|\bknown transaction/i;

/** What a chain answers with a number. None of them needs more than 256 bits. */
const COUNTS = [
  'getBalance',
  'getTransactionCount',
  'estimateGas',
  'getGasPrice',
  'getPriorityFee',
];
const NUMBER = /^(0x)?[\da-f]{1,64}$/i;

const toNonceKey = ({ from, nonce }: Pick<SentTransaction, 'from' | 'nonce'>) =>
  `${from.toLowerCase()} ${nonce}`;

const sleep = (ms: number) => new Promise(resolve => setTimeout(resolve, ms));

/**
 * The EVM library's provider of one chain; requests that are made together go out as one batch.
 * The library gets neither the node's address, which its errors would quote, nor its own settings
 * of known networks, which ask third parties for fees.
 */
export class NodeProvider extends JsonRpcProvider {
  readonly #node: ChainNode;
  /** Why the chain refused a transaction, by its hash: it may do so after the sender was told "sent". */
  readonly #refusals = new Map<string, unknown>();
  /** The nonces with which transactions have left from here, by their senders. */
  readonly #usedNonces = new Set<string>();
  #takesBatches = true;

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
    if (!Array.isArray(payload)) return [await this.#ask(payload)];
    if (this.#takesBatches) {
      const answer = await askNode(this.#node, payload);
      if (Array.isArray(answer)) return answer;
      // Some nodes know no batches and answer all of it with one error.
      this.#takesBatches = false;
    }
    return Promise.all(payload.map(single => this.#ask(single)));
  }

  /** Runs a method once for each list of parameters, all in one request. What fails gives nothing. */
  async sendMany(method: string, lists: unknown[][]): Promise<unknown[]> {
    const payloads = lists.map((params, id) => ({ jsonrpc: '2.0' as const, id, method, params }));
    const answers = await this._send(payloads);
    const results = new Map(answers.map(({ id, result }) => [id, result]));
    return payloads.map(({ id }) => results.get(id) ?? undefined);
  }

  /** What the library can't put into words would fail the whole batch, other people's requests included. */
  override getRpcError(payload: JsonRpcPayload, answer: JsonRpcError): Error {
    try {
      return super.getRpcError(payload, answer);
    } catch {
      return makeError('The chain refused', 'UNKNOWN_ERROR', { error: answer.error, payload });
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
   * The same signed bytes can be sent any number of times, and are mined once. So a lost answer is no
   * failure: while nobody answers, the transaction counts as sent, and its sending goes on. If the chain
   * refuses it then, `waitForTransaction` says so.
   */
  override async broadcastTransaction(signed: string): Promise<TransactionResponse> {
    const transaction = Transaction.from(signed) as Transaction & TransactionResponse;
    const response = this._wrapTransactionResponse(transaction, this._network);
    const isReplacement = this.hasSent(transaction);
    this.#usedNonces.add(toNonceKey(transaction));
    return new Promise((resolve, reject) => {
      const timer = setTimeout(resolve, this.#node.limitMs, response);
      this.#deliver(signed, response, isReplacement)
        .finally(() => clearTimeout(timer))
        .then(
          () => {
            this.#refusals.delete(response.hash);
            resolve(response);
          },
          error => {
            this.#refusals.set(response.hash, error);
            reject(error);
          },
        );
    });
  }

  /** Hands a signed transaction in once. Rejects when nobody answers, or the chain doesn't take it. */
  async handIn(signed: string, hash: string): Promise<void> {
    try {
      await this.send('eth_sendRawTransaction', [signed]);
    } catch (error) {
      // A chain also refuses what it has already. Some then don't show it before it is mined.
      if (!ALREADY_THERE.test(String(error))) throw error;
    }
    taken.add(hash);
  }

  /** Whether a node has said in this run that it has the transaction. */
  hasTaken = (hash: string): boolean => taken.has(hash);

  /**
   * Rejects when the chain refuses the transaction and doesn't know it. Gives up after minutes of silence, or when
   * its nonce is taken meanwhile: by itself, or on another device. Only a second one from here is to take the place
   * of the first.
   */
  async #deliver(signed: string, sent: SentTransaction, isReplacement: boolean): Promise<void> {
    const { hash, from, nonce } = sent;
    const start = Date.now();
    const stops = countStops();
    // By the clock: pauses alone would go on hours later on a phone that slept.
    const isWanted = () => stops === countStops() && timeSince(start) < DELIVERY_LIMIT_MS;
    let mayHaveArrived = false;
    let refusals = 0;
    for (let pauseMs = FIRST_PAUSE_MS; pauseMs < 5 * 60_000; pauseMs *= 2) {
      if (pauseMs > FIRST_PAUSE_MS && !isReplacement) {
        const next = await this.getTransactionCount(from, 'pending').catch(() => 0);
        if (next > nonce) return;
      }
      // A phone may also have slept during that question.
      if (!isWanted()) return;
      try {
        await this.handIn(signed, hash);
        return;
      } catch (error) {
        const isLost = error instanceof ChainUnavailableError || isError(error, 'BAD_DATA');
        const known = isLost ? undefined : await this.getTransaction(hash).catch(() => undefined);
        if (known) return;
        // Most likely it took the nonce itself. If another did, `isReplaced` says so.
        if (mayHaveArrived && isError(error, 'NONCE_EXPIRED')) return;
        // An error without a known reason may be that of a server before the chain, which ran out of time.
        mayHaveArrived ||= isLost || isError(error, 'UNKNOWN_ERROR');
        if (known === null) refusals += 1;
        // Of the nodes behind one address, one may have taken it and another not know it yet.
        if (refusals > (mayHaveArrived ? 1 : 0)) throw error;
      }
      await sleep(pauseMs);
    }
  }

  /** Whether a transaction with that nonce has left from here in this run, whatever became of it. */
  hasSent = (transaction: Pick<SentTransaction, 'from' | 'nonce'>): boolean =>
    this.#usedNonces.has(toNonceKey(transaction));

  override async getTransaction(hash: string): Promise<TransactionResponse | null> {
    return this.#requireSame(hash, await super.getTransaction(hash));
  }

  override async getTransactionReceipt(hash: string): Promise<TransactionReceipt | null> {
    return this.#requireSame(hash, await super.getTransactionReceipt(hash));
  }

  /** The library takes whatever transaction a node tells of for the one that was asked for. */
  #requireSame<Answer extends { hash: string }>(hash: string, answer: Answer | null) {
    if (!answer || answer.hash.toLowerCase() === hash.toLowerCase()) return answer;
    throw new ChainUnavailableError(this.#node.chainId, 'told of another transaction');
  }

  /**
   * Gives the receipt, or null when the time is over: the transaction may still be mined. Rejects when the
   * chain refused it. The library's own way hangs after a lost answer until the next block, which a quiet
   * chain doesn't make.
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
        if (receipt) this.#refusals.delete(hash);
        if (receipt && (await receipt.confirmations()) >= (confirmations ?? 1)) return receipt;
      } catch {
        // A chain that can't be asked for a while is no failure.
      }
      if (this.#refusals.has(hash)) throw this.#refusals.get(hash);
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
      // Of the nodes behind one address, one may know the new nonce and another not yet the receipt.
      const receipt = await this.waitForTransaction(hash, 1, this.#node.limitMs).catch(() => null);
      if (receipt) return false;
      return (await this.getTransactionReceipt(hash)) === null;
    } catch {
      return false;
    }
  }

  async #ask(payload: JsonRpcPayload): Promise<JsonRpcResult> {
    return (await askNode(this.#node, payload)) as JsonRpcResult;
  }
}
