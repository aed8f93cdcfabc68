import { SwapError } from '../SwapError';
import type { DexQuote } from '../types';
import type { Protocol, WrittenSwap } from './Protocol';

/**
 * What would move or approve tokens by itself: transfer, transferFrom, safeTransferFrom (three forms), approve,
 * increaseAllowance and setApprovalForAll. No exchange is used by such a call.
 */
const TOKEN_CALLS = [
  '0xa9059cbb',
  '0x23b872dd',
  '0x42842e0e',
  '0xb88d4fde',
  '0xf242432a',
  '0x095ea7b3',
  '0x39509351',
  '0xa22cb465',
];

/** Sends the transaction that the provider has written. */
export class ProxyProtocol implements Protocol {
  async writeSwap({ way, params }: DexQuote): Promise<WrittenSwap> {
    if (way.protocol !== 'proxy') throw new Error('The quote is for another protocol');
    const { spender, ...transaction } = way.transaction;
    if (TOKEN_CALLS.includes(transaction.data.slice(0, 10).toLowerCase())) {
      throw new SwapError('WRONG_QUOTE', 'The provider asks for something else than a swap');
    }
    return { transaction, spender: params.tokenIn.isNative ? undefined : spender };
  }
}
