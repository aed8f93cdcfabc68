import { Interface } from 'ethers';
import { getCurrencyAddress } from '../amounts/Currency';
import { permitOrApprove } from '../handling/permitOrApprove';
import type { DexQuote } from '../types';
import type { SwapSetting, SwapTransaction } from './Protocol';
import { writeRouterCall } from './writeRouterCall';

const VALID_S = 20 * 60;

const wrappedCoin = new Interface([
  'function deposit() payable',
  'function withdraw(uint256 value)',
]);

export async function writeSwap(quote: DexQuote, setting: SwapSetting): Promise<SwapTransaction> {
  const { way, params, maximumAmountIn, minimumAmountOut } = quote;
  if (way.protocol !== 'universal') throw new Error('The quote is for another protocol');
  const { tokenIn, tokenOut, account, direction } = params;
  const paid = maximumAmountIn.quotient;
  const value = tokenIn.isNative ? paid : 0n;
  if (!way.pools) {
    return tokenIn.isNative
      ? { to: getCurrencyAddress(tokenOut), data: wrappedCoin.encodeFunctionData('deposit'), value }
      : {
          to: getCurrencyAddress(tokenIn),
          data: wrappedCoin.encodeFunctionData('withdraw', [paid]),
          value,
        };
  }

  const { router, ...path } = way.pools;
  const deadline = Math.floor(Date.now() / 1000) + VALID_S;
  const permit = tokenIn.isNative
    ? undefined
    : await permitOrApprove(maximumAmountIn, router, deadline, setting);
  const data = writeRouterCall({
    path,
    direction,
    amountIn: paid,
    amountOut: minimumAmountOut.quotient,
    recipient: account,
    deadline,
    paysCoin: tokenIn.isNative,
    wantsCoin: tokenOut.isNative,
    permit,
  });
  return { to: router, data, value };
}
