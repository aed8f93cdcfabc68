import { findTokenCall } from '../../chains/tokenCalls';
import { SwapError } from '../SwapError';
import type { DexQuote } from '../types';
import type { Protocol, WrittenSwap } from './Protocol';

/** Uses the transaction that the provider has written. */
export class ProxyProtocol implements Protocol {
  async writeSwap({ way, params }: DexQuote): Promise<WrittenSwap> {
    if (way.protocol !== 'proxy') throw new Error('The quote is for another protocol');
    const { spender, ...transaction } = way.transaction;
    // A swap must not call the account itself: the account may have code of its own (EIP-7702), which may obey such
    // calls.
    const isOwnAccount = transaction.to.toLowerCase() === params.account.toLowerCase();
    // A swap calls an exchange. It never calls a token's own functions for transfers and allowances.
    if (isOwnAccount || findTokenCall(transaction.data)) throw new SwapError('WRONG_QUOTE');
    return { transaction, spender: params.tokenIn.isNative ? undefined : spender };
  }
}
