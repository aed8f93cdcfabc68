import { AbiCoder, Interface, toQuantity } from 'ethers';
import type { ChainProvider } from 'kits/chains';
import { MULTICALL } from '../../chains/readMany';
import { getCurrencyAddress } from '../amounts/Currency';
import { erc20 } from '../erc20';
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

/** But for a thousandth: some tokens lose a unit when they are moved. */
const covers = (amount: bigint, wanted: bigint) => amount * 1000n >= wanted * 999n;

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
      : toCall(currency.address, erc20.encodeFunctionData('balanceOf', [account])),
  );
  const ask = (method: string, ...args: unknown[]) =>
    toCall(getCurrencyAddress(tokenIn), erc20.encodeFunctionData(method, args));
  const most = maximumAmountIn.quotient;
  // Some tokens want an old allowance to be taken back before there is a new one.
  const approvals = spender ? [ask('approve', spender, 0n), ask('approve', spender, most)] : [];
  const readRest = spender ? [ask('allowance', account, spender)] : [];
  const swapping = [...readBalances, toCall(to, data, value), ...readBalances, ...readRest];
  const trial = {
    from: account,
    to: account,
    value: toQuantity(value),
    data: caller.encodeFunctionData('aggregate3Value', [[...approvals, ...swapping]]),
  };
  const answer = await provider
    .send('eth_call', [trial, 'latest', { [account]: { code: CALLER } }])
    .then(bytes => [...caller.decodeFunctionResult('aggregate3Value', bytes)[0]])
    .catch(() => undefined);
  if (!answer) return;

  const results = answer.slice(approvals.length);
  const [soldBefore, boughtBefore, swap, soldAfter, boughtAfter, rest] = results;
  if (!swap.success) {
    throw AbiCoder.getBuiltinCallException('call', { to, data }, swap.returnData);
  }
  const paid = BigInt(soldBefore.returnData) - BigInt(soldAfter.returnData);
  const got = BigInt(boughtAfter.returnData) - BigInt(boughtBefore.returnData);
  // An allowance that the swap doesn't use up would be for somebody else.
  const used = rest ? most - BigInt(rest.returnData) : paid;
  const isAsQuoted =
    covers(most, paid) && covers(used, paid) && covers(got, minimumAmountOut.quotient);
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
