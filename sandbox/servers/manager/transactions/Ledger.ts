/*
 * Reads a chain's transactions from its node and turns them into one shape with numbers, bigints
 * and effects. Each call of list asks for the latest block number and then reads all blocks at
 * once, down to block 0. For a block that it hasn't seen, it fetches the receipts and one trace
 * per transaction, then keeps the result under the block's hash. Later calls still fetch the block
 * itself, because its hash and time are needed first.
 */
import type { Chain } from '../../../chains/Chain.ts';
import { SETTLER } from '../../../chains/settleChain.ts';
import { type CallFrame, type Effect, listAttempts, listEffects, TRACER } from './listEffects.ts';

/** Amounts are in the smallest unit. */
export interface MinedTransaction {
  readonly hash: string;
  readonly index: number;
  readonly nonce: number;
  readonly call: CallFrame;
  readonly isFailed: boolean;
  /** For a failed transaction: the effects that it attempted, with amounts of 0. */
  readonly effects: readonly Effect[];
  /**
   * The timestamp is in seconds, unlike the milliseconds that list takes.
   */
  readonly block: { readonly number: number; readonly hash: string; readonly timestamp: number };
  readonly gas: {
    readonly used: bigint;
    readonly limit: bigint;
    readonly price: bigint;
    readonly baseFee: bigint;
  };
}

/**
 * Blocks and receipts arrive with their numbers as hex strings, which Number and BigInt both read.
 */
interface Block {
  readonly number: string;
  readonly hash: string;
  /** Seconds since the epoch. */
  readonly timestamp: string;
  readonly baseFeePerGas?: string;
  readonly transactions: readonly { hash: string; from: string; nonce: string; gas: string }[];
}

interface Receipt {
  readonly transactionIndex: string;
  readonly status: string;
  readonly gasUsed: string;
  readonly effectiveGasPrice: string;
}

/** The transactions on a chain, without those by which the sandbox set the chain up. */
export class Ledger {
  readonly chain: Chain;
  /** By the block's hash: a block never changes. */
  readonly #read = new Map<string, readonly MinedTransaction[]>();

  constructor(chain: Chain) {
    this.chain = chain;
  }

  /** Newest first, without the blocks that are younger than the given time. */
  async list(youngestMs: number): Promise<MinedTransaction[]> {
    // The order of the result comes from this countdown, not from the order in which the answers
    // arrive. With 2 as the latest number, blocks 2, 1 and 0 are read.
    const latest = Number(await this.chain.call('eth_blockNumber'));
    const blocks = await Promise.all(
      Array.from({ length: latest + 1 }, (_, index) => this.#readBlock(latest - index, youngestMs)),
    );
    return blocks.flat();
  }

  async #readBlock(number: number, youngestMs: number): Promise<readonly MinedTransaction[]> {
    const id = `0x${number.toString(16)}`;
    const block = (await this.chain.call('eth_getBlockByNumber', id, true)) as Block;
    // This check comes before the lookup and its empty result isn't stored. A block that is too
    // young now can therefore still appear in a later call with a later time.
    if (Number(block.timestamp) * 1000 > youngestMs) return [];
    const known = this.#read.get(block.hash);
    if (known) return known;
    const receipts = (await this.chain.call('eth_getBlockReceipts', id)) as Receipt[];
    const transactions = await Promise.all(
      block.transactions.flatMap((transaction, index) => {
        // Receipts are matched by position, as the node returns them in the order of the block's
        // transactions. A transaction without a receipt is left out.
        const receipt = receipts[index];
        const isOurs = transaction.from.toLowerCase() === SETTLER;
        return receipt && !isOurs ? this.#readTransaction(block, transaction, receipt) : [];
      }),
    );
    // A block lists its oldest transaction first, so the order is turned to keep the whole list
    // newest first. reverse works in place, so the array returned below is the stored one, already
    // turned.
    this.#read.set(block.hash, transactions.reverse());
    return transactions;
  }

  async #readTransaction(
    block: Block,
    { hash, nonce, gas }: Block['transactions'][number],
    receipt: Receipt,
  ): Promise<MinedTransaction> {
    // The trace is needed for the inner calls and their logs, from which the effects are read.
    const call = (await this.chain.call('debug_traceTransaction', hash, TRACER)) as CallFrame;
    const isFailed = receipt.status !== '0x1';
    return {
      hash,
      index: Number(receipt.transactionIndex),
      nonce: Number(nonce),
      call,
      isFailed,
      effects: isFailed ? listAttempts(call) : listEffects(call),
      block: {
        number: Number(block.number),
        hash: block.hash,
        timestamp: Number(block.timestamp),
      },
      gas: {
        used: BigInt(receipt.gasUsed),
        limit: BigInt(gas),
        price: BigInt(receipt.effectiveGasPrice),
        baseFee: BigInt(block.baseFeePerGas ?? 0),
      },
    };
  }
}
