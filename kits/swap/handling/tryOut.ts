import { AbiCoder, Interface, toQuantity } from 'ethers';
import type { ChainProvider } from 'kits/chains';
import { MULTICALL } from '../../chains/readMany';
import { getCurrencyAddress } from '../amounts/Currency';
import type { WrittenSwap } from '../protocols/Protocol';
import { SwapError } from '../SwapError';
import type { DexQuote } from '../types';

/**
 * The account's code during the trial: it takes coins, and does everything else as Multicall3 does (a proxy as in
 * EIP-1167). So the calls come from the account itself.
 */
const CALLER = `0x36600557005b363d3d373d3d3d363d73${MULTICALL.slice(2)}5af43d82803e903d91603157fd5bf3`;

const caller = new Interface([
  'function aggregate3Value((address target, bool allowFailure, uint256 value, bytes callData)[] calls) payable returns ((bool success, bytes returnData)[] returnData)',
  'function getEthBalance(address owner) view returns (uint256)',
]);
const token = new Interface([
  'function balanceOf(address owner) view returns (uint256)',
  'function approve(address spender, uint256 value)',
]);

/** Some tokens lose a unit or two when they are moved. */
const ROUNDING = 2n;

/**
 * Has the chain work out what the account would pay and get, before anything is signed for it. Fails when the
 * swap would, or when it does something else than the quote says. Not every node can tell: then this passes.
 */
export async function tryOut(
  { params, maximumAmountIn, minimumAmountOut }: DexQuote,
  { transaction, spender }: WrittenSwap,
  provider: ChainProvider,
): Promise<void> {
  const { account, tokenIn, tokenOut } = params;
  const { to, data, value } = transaction;
  const readBalances = [tokenIn, tokenOut].map(currency =>
    currency.isNative
      ? toCall(MULTICALL, caller.encodeFunctionData('getEthBalance', [account]))
      : toCall(currency.address, token.encodeFunctionData('balanceOf', [account])),
  );
  // Some tokens want an old allowance to be taken back before there is a new one.
  const approvals = (spender ? [0n, maximumAmountIn.quotient] : []).map(allowed =>
    toCall(getCurrencyAddress(tokenIn), token.encodeFunctionData('approve', [spender, allowed])),
  );
  const calls = [...approvals, ...readBalances, toCall(to, data, value), ...readBalances];
  const trial = {
    from: account,
    to: account,
    value: toQuantity(value),
    data: caller.encodeFunctionData('aggregate3Value', [calls]),
  };
  const answer = await provider
    .send('eth_call', [trial, 'latest', { [account]: { code: CALLER } }])
    .then(bytes => caller.decodeFunctionResult('aggregate3Value', bytes)[0])
    .catch(() => undefined);
  if (!answer) return;

  const [soldBefore, boughtBefore, swap, soldAfter, boughtAfter] = answer.slice(approvals.length);
  if (!swap.success) {
    throw AbiCoder.getBuiltinCallException('call', { to, data }, swap.returnData);
  }
  const paid = BigInt(soldBefore.returnData) - BigInt(soldAfter.returnData);
  const got = BigInt(boughtAfter.returnData) - BigInt(boughtBefore.returnData);
  const isAsQuoted =
    paid <= maximumAmountIn.quotient + ROUNDING && got >= minimumAmountOut.quotient - ROUNDING;
  if (isAsQuoted) return;
  throw new SwapError(
    'WRONG_QUOTE',
    'You would get less than the quote says. Nothing was swapped.',
  );
}

const toCall = (target: string, callData: string, value = 0n) => ({
  target,
  allowFailure: true,
  value,
  callData,
});
