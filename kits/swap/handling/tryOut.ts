import { AbiCoder, Interface } from 'ethers';
import type { ChainProvider } from 'kits/chains';
import { MULTICALL } from '../../chains/readMany';
import { getCurrencyAddress } from '../amounts/Currency';
import { erc20 } from '../erc20';
import type { WrittenSwap } from '../protocols/Protocol';
import { SwapError } from '../SwapError';
import type { DexQuote } from '../types';
import { type Call, type CallResult, callAsAccount } from './callAsAccount';

const multicall = new Interface(['function getEthBalance(address owner) view returns (uint256)']);

/** But for a thousandth: some tokens lose a unit when they are moved. */
const covers = (amount: bigint, wanted: bigint) => amount * 1000n >= wanted * 999n;

/**
 * Has the chain work out what the account would pay and get, before anything is signed for it. Fails when the
 * swap would, or when it does something else than the quote says, such as taking another one of the tokens that
 * are held. Not every node can tell: then whatever goes to a contract passes.
 */
export async function tryOut(
  { params, maximumAmountIn, minimumAmountOut }: DexQuote,
  { transaction, spender }: WrittenSwap,
  provider: ChainProvider,
  held: readonly string[],
): Promise<void> {
  const { account, tokenIn, tokenOut } = params;
  const { to, data, value } = transaction;
  const ask = (target: string, method: string, ...args: unknown[]): Call => ({
    target,
    callData: erc20.encodeFunctionData(method, args),
  });
  const getCoins = multicall.encodeFunctionData('getEthBalance', [account]);
  const readPair = [tokenIn, tokenOut].map(currency =>
    currency.isNative
      ? { target: MULTICALL, callData: getCoins }
      : ask(currency.address, 'balanceOf', account),
  );
  const sold = getCurrencyAddress(tokenIn);
  const most = maximumAmountIn.quotient;
  // Some tokens want an old allowance to be taken back before there is a new one.
  const approvals = spender
    ? [ask(sold, 'approve', spender, 0n), ask(sold, 'approve', spender, most)]
    : [];
  const readRest = spender ? [ask(sold, 'allowance', account, spender)] : [];
  const swapping = [...readPair, { target: to, callData: data, value }, ...readPair, ...readRest];
  const run = async (others: Call[]) => {
    const calls = [...approvals, ...others, ...swapping, ...others];
    const answer = await callAsAccount(account, calls, provider);
    const take = (count: number) => answer?.splice(0, count) ?? [];
    take(approvals.length);
    const had = take(others.length);
    return answer && { had, results: take(swapping.length), left: answer };
  };

  const others = held
    .filter(address => address !== sold && address !== getCurrencyAddress(tokenOut))
    .map(address => ask(address, 'balanceOf', account));
  const trial = await runWithMost(others, run);
  if (!trial) return requireContract(to, provider);

  const { had, results, left } = trial;
  const [soldBefore, boughtBefore, swap, soldAfter, boughtAfter, rest] = results;
  if (!swap.success) {
    throw AbiCoder.getBuiltinCallException('call', { to, data }, swap.returnData);
  }
  if (had.some((result, index) => hasFallen(result, left[index]))) {
    throw new SwapError('WRONG_QUOTE', 'It would take other tokens, too. Nothing was swapped.');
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

interface Trial {
  results: CallResult[];
}

const isWhole = (trial?: Trial) => trial?.results.every(({ success }) => success) ?? false;

/**
 * One bad token can use up all gas, and anybody can give an account one. Then those before it are looked at, which
 * are worth more.
 */
async function runWithMost<Result extends Trial>(
  others: Call[],
  run: (others: Call[]) => Promise<Result | undefined>,
): Promise<Result | undefined> {
  const whole = await run(others);
  if (others.length === 0 || isWhole(whole)) return whole;
  let trial = await run([]);
  if (!isWhole(trial)) return trial;
  let good = 0;
  let bad = others.length;
  while (bad - good > 1) {
    const middle = Math.floor((good + bad) / 2);
    const next = await run(others.slice(0, middle));
    if (isWhole(next)) {
      trial = next;
      good = middle;
    } else {
      bad = middle;
    }
  }
  return trial;
}

/** A token that doesn't tell both its balances proves nothing. */
function hasFallen(before: CallResult, after: CallResult): boolean {
  const [had, has] = [before, after].map(({ success, returnData }) =>
    success && returnData.length === 66 ? BigInt(returnData) : undefined,
  );
  return had !== undefined && has !== undefined && has < had;
}

/** Coins that go to an address without one are lost. */
async function requireContract(address: string, provider: ChainProvider): Promise<void> {
  if ((await provider.getCode(address)) !== '0x') return;
  throw new SwapError('WRONG_QUOTE', 'There is no exchange at that address. Nothing was swapped.');
}
