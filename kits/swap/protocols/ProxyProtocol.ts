import { SwapError } from '../SwapError';
import type { DexQuote } from '../types';
import type { Protocol, WrittenSwap } from './Protocol';

/** What would move or approve tokens by itself. No exchange is used by such a call. */
const TOKEN_CALLS = [
  '0xa9059cbb', // transfer
  '0x23b872dd', // transferFrom
  '0x42842e0e', // safeTransferFrom
  '0xb88d4fde', // safeTransferFrom with data
  '0xf242432a', // safeTransferFrom with an amount
  '0x2eb2c2d6', // safeBatchTransferFrom
  '0x1296ee62', // transferAndCall
  '0x4000aea0', // transferAndCall with data
  '0x9bd9bbc6', // send
  '0xb753a98c', // push
  '0xbb35783b', // move
  '0x095ea7b3', // approve
  '0xdaea85c5', // approve without an amount
  '0x87517c45', // approve of Permit2
  '0x39509351', // increaseAllowance
  '0xd73dd623', // increaseApproval
  '0x3177029f', // approveAndCall
  '0xcae9ca51', // approveAndCall with data
  '0xa22cb465', // setApprovalForAll
  '0x959b8c3f', // authorizeOperator
];

/** Sends the transaction that the provider has written. */
export class ProxyProtocol implements Protocol {
  async writeSwap({ way, params }: DexQuote): Promise<WrittenSwap> {
    if (way.protocol !== 'proxy') throw new Error('The quote is for another protocol');
    const { spender, ...transaction } = way.transaction;
    // What an account asks of itself, its own code may obey.
    const isOwnAccount = transaction.to.toLowerCase() === params.account.toLowerCase();
    if (isOwnAccount || TOKEN_CALLS.includes(transaction.data.slice(0, 10).toLowerCase())) {
      throw new SwapError('WRONG_QUOTE', 'The provider asks for something else than a swap');
    }
    return { transaction, spender: params.tokenIn.isNative ? undefined : spender };
  }
}
