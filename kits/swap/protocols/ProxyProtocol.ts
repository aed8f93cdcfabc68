import { findTokenCall } from '../../chains/tokenCalls';
import { SwapError } from '../SwapError';
import type { DexQuote } from '../types';
import type { Protocol, WrittenSwap } from './Protocol';

/** Sends the transaction that the provider has written. */
export class ProxyProtocol implements Protocol {
  async writeSwap({ way, params }: DexQuote): Promise<WrittenSwap> {
    if (way.protocol !== 'proxy') throw new Error('The quote is for another protocol');
    const { spender, ...transaction } = way.transaction;
    // What an account asks of itself, its own code may obey.
    const isOwnAccount = transaction.to.toLowerCase() === params.account.toLowerCase();
    // No exchange is used by a call that moves or approves a token by itself.
    if (isOwnAccount || findTokenCall(transaction.data)) throw new SwapError('WRONG_QUOTE');
    return { transaction, spender: params.tokenIn.isNative ? undefined : spender };
  }
}
