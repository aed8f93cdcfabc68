import { AbiCoder, Interface } from 'ethers';
import type { ChainProvider } from 'kits/chains';
import { MULTICALL } from '../../chains/readMany';
import { type Currency, getCurrencyAddress } from '../amounts/Currency';
import { erc20 } from '../erc20';
import type { WrittenSwap } from '../protocols/Protocol';
import { SwapError } from '../SwapError';
import type { DexQuote } from '../types';
import type { Call } from './callAsAccount';
import { callWithHeld } from './callWithHeld';
import { type CallLog, givesAway, isBurnt, simulate } from './simulate';

const multicall = new Interface(['function getEthBalance(address owner) view returns (uint256)']);

/** But for a thousandth: some tokens lose a unit when they are moved. */
const covers = (amount: bigint, wanted: bigint) => amount * 1000n >= wanted * 999n;

/**
 * Has the chain work out what the account would pay and get, before anything is signed for it. Fails when the
 * swap would, or when it does something else than the quote says, such as taking another token. Not every node can
 * tell: then whatever goes to a contract passes.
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
  const readBalance = (currency: Currency): Call =>
    currency.isNative
      ? { target: MULTICALL, callData: getCoins }
      : ask(currency.address, 'balanceOf', account);
  const pair = [readBalance(tokenIn), readBalance(tokenOut)] as const;
  const sold = getCurrencyAddress(tokenIn);
  const most = maximumAmountIn.quotient;
  const calls = {
    // Some tokens want an old allowance to be taken back before there is a new one.
    approvals: spender
      ? [ask(sold, 'approve', spender, 0n), ask(sold, 'approve', spender, most)]
      : [],
    pairBefore: pair,
    swap: [{ target: to, callData: data, value }],
    pairAfter: pair,
    rest: spender ? [ask(sold, 'allowance', account, spender)] : [],
  } as const;
  const isOther = (address: string) =>
    ![sold, getCurrencyAddress(tokenOut)].includes(address.toLowerCase());

  const simulated = await simulate(account, calls, provider);
  const trial = simulated ?? (await callWithHeld(account, calls, held.filter(isOther), provider));
  if (!trial) return requireContract(to, provider);

  const [swap] = trial.swap;
  if (!swap.success) {
    throw AbiCoder.getBuiltinCallException('call', { to, data }, swap.returnData);
  }
  const listTaken = (logs: readonly CallLog[]) =>
    logs.filter(log => isOther(log.address) && givesAway(account, log));
  const takesOthers = async () => {
    if ('takesHeld' in trial) return trial.takesHeld;
    const taken = listTaken(trial.swap[0].logs);
    if (taken.length === 0 || !spender || !taken.every(isBurnt)) return taken.length > 0;
    // A few tokens have pieces beside them, which are burnt whoever gets the token.
    const transfer = [ask(sold, 'transfer', spender, most)] as const;
    const moved = await simulate(account, { transfer }, provider);
    const burnt = listTaken(moved?.transfer[0].logs ?? []).filter(isBurnt);
    return taken.some(({ address }) => !burnt.some(log => log.address === address));
  };
  if (await takesOthers()) {
    throw new SwapError('WRONG_QUOTE', 'It would take other tokens, too. Nothing was swapped.');
  }
  const [soldBefore, boughtBefore] = trial.pairBefore;
  const [soldAfter, boughtAfter] = trial.pairAfter;
  const [rest] = trial.rest;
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

/** Coins that go to an address without one are lost. */
async function requireContract(address: string, provider: ChainProvider): Promise<void> {
  if ((await provider.getCode(address)) !== '0x') return;
  throw new SwapError('WRONG_QUOTE', 'There is no exchange at that address. Nothing was swapped.');
}
