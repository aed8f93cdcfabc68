import { Interface } from 'ethers';
import { getCurrencyAddress } from '../amounts/Currency';
import type { DexQuote } from '../types';
import type { WrittenSwap } from './Protocol';
import { type Permit, writeRouterCall } from './writeRouterCall';

/** How long the router accepts the swap. */
export const VALID_S = 20 * 60;

const wrappedCoin = new Interface([
  'function deposit() payable',
  'function withdraw(uint256 value)',
]);

export function writeSwap(quote: DexQuote, permit?: Permit): WrittenSwap {
  const { way, params, maximumAmountIn, minimumAmountOut } = quote;
  if (way.protocol !== 'universal') throw new Error('The quote is for another protocol');
  const { tokenIn, tokenOut, account, direction } = params;
  const paid = maximumAmountIn.quotient;
  const value = tokenIn.isNative ? paid : 0n;
  if (!way.pools) {
    const [wrapped, data] = tokenIn.isNative
      ? [tokenOut, wrappedCoin.encodeFunctionData('deposit')]
      : [tokenIn, wrappedCoin.encodeFunctionData('withdraw', [paid])];
    return { transaction: { to: getCurrencyAddress(wrapped), data, value } };
  }

  const { router, ...path } = way.pools;
  const data = writeRouterCall({
    path,
    direction,
    amountIn: paid,
    amountOut: minimumAmountOut.quotient,
    recipient: account,
    deadline: Math.floor(Date.now() / 1000) + VALID_S,
    paysCoin: tokenIn.isNative,
    wantsCoin: tokenOut.isNative,
    permit,
  });
  const spender = tokenIn.isNative ? undefined : router;
  return { transaction: { to: router, data, value }, spender, takesPermit: true };
}
