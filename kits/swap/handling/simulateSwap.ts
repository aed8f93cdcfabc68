import { AbiCoder, Interface, id, ZeroHash, zeroPadValue } from 'ethers';
import type { ChainProvider } from 'kits/chains';
import { MULTICALL } from '../../chains/multicall';
import { type Currency, getCurrencyAddress } from '../amounts/Currency';
import { erc20 } from '../erc20';
import { SwapError } from '../SwapError';
import type { DexQuote } from '../types';
import type { AllowedSwap } from './allow';
import { type Call, type CallLog, type CallResult, simulate } from './simulate';

const multicall = new Interface(['function getEthBalance(address owner) view returns (uint256)']);

/** By which place the log of a move names the owner. The next one names who gets it. */
const OWNER_AT: Readonly<Record<string, number>> = {
  [id('Transfer(address,address,uint256)')]: 1,
  [id('TransferSingle(address,address,address,uint256,uint256)')]: 2,
  [id('TransferBatch(address,address,address,uint256[],uint256[])')]: 2,
};

/** Some chains log each move of their coin as if it were a token at this address (EIP-7708). */
const COIN_AS_TOKEN = '0xfffffffffffffffffffffffffffffffffffffffe';

/** But for a thousandth: some tokens lose a unit when they are moved. */
const covers = (amount: bigint, wanted: bigint) => amount * 1000n >= wanted * 999n;

/**
 * Has the chain work out what the account would pay and get, before anything is signed for it. Fails when the swap
 * would, or when it does something else than the quote says. Whatever goes wrong with the trial itself stops no swap:
 * then anything passes that goes to a contract.
 */
export async function simulateSwap(
  quote: DexQuote,
  swap: AllowedSwap,
  provider: ChainProvider,
): Promise<void> {
  const trial = await runTrial(quote, swap, provider).catch(() => undefined);
  if (!trial) return requireContract(swap.transaction.to, provider);

  const { failure, takesOthers, paid, got, used } = trial;
  if (failure) throw failure;
  // What is left of a new allowance would be for somebody else.
  const paysAsQuoted = covers(quote.maximumAmountIn.quotient, paid) && covers(used, paid);
  if (takesOthers || !paysAsQuoted) throw new SwapError('WRONG_QUOTE');
  if (!covers(got, quote.minimumAmountOut.quotient)) throw new SwapError('WORSE_PRICE');
}

async function runTrial(
  { params: { account, tokenIn, tokenOut }, maximumAmountIn }: DexQuote,
  { transaction, spender, allowed }: AllowedSwap,
  provider: ChainProvider,
) {
  const sold = getCurrencyAddress(tokenIn);
  const most = maximumAmountIn.quotient;
  // A larger allowance stays as it is. With a smaller one in its place, the trial would hide who takes all of it.
  const isNew = spender !== undefined && allowed < most;
  const ask = (to: string, method: string, ...args: unknown[]): Call => ({
    to,
    data: erc20.encodeFunctionData(method, args),
  });
  const readBalance = (currency: Currency): Call =>
    currency.isNative
      ? { to: MULTICALL, data: multicall.encodeFunctionData('getEthBalance', [account]) }
      : ask(currency.address, 'balanceOf', account);
  // Some tokens want an old allowance to be taken back before there is a new one, and others refuse just that.
  const units = isNew ? [...(allowed ? [0n] : []), most] : [];
  const approvals = units.map(value => ask(sold, 'approve', spender, value));
  const reads = [readBalance(tokenIn), readBalance(tokenOut)];
  if (spender) reads.push(ask(sold, 'allowance', account, spender));

  const calls = [...approvals, ...reads, transaction, ...reads];
  const results = (await simulate(account, calls, provider)).slice(approvals.length);
  const [swap, ...after] = results.slice(reads.length);
  if (!swap) throw new Error('Not every call was answered');
  const [paid = 0n, lost = 0n, used = 0n] = reads.map(
    (_, index) => toNumber(results[index]) - toNumber(after[index]),
  );
  const failure = Number(swap.status)
    ? undefined
    : AbiCoder.getBuiltinCallException('call', transaction, swap.error?.data ?? swap.returnData);
  const expected = [sold, getCurrencyAddress(tokenOut), COIN_AS_TOKEN];
  const takesOthers =
    !failure &&
    swap.logs.some(log => !expected.includes(log.address.toLowerCase()) && givesAway(account, log));
  return { failure, takesOthers, paid, got: -lost, used: isNew ? used : paid };
}

/** Fails where a contract gives no number. */
const toNumber = (result: CallResult | undefined): bigint =>
  erc20.decodeFunctionResult('balanceOf', result?.returnData ?? '0x')[0];

/** What is burnt doesn't count: a few tokens have pieces beside them, which go when the token is moved. */
function givesAway(account: string, { topics }: CallLog): boolean {
  const place = OWNER_AT[topics[0] ?? ''] ?? 0;
  return topics[place] === zeroPadValue(account, 32) && topics[place + 1] !== ZeroHash;
}

/** Coins that go to an address without one are lost. */
async function requireContract(address: string, provider: ChainProvider): Promise<void> {
  if ((await provider.getCode(address)) === '0x') throw new SwapError('WRONG_QUOTE');
}
