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

/** By transfer event: the index of the log topic that holds the previous owner. The next topic holds the recipient. */
const OWNER_AT: Readonly<Record<string, number>> = {
  [id('Transfer(address,address,uint256)')]: 1,
  [id('TransferSingle(address,address,address,uint256,uint256)')]: 2,
  [id('TransferBatch(address,address,address,uint256[],uint256[])')]: 2,
};

/** Some chains log each transfer of their native coin as if it were a token at this address (EIP-7708). */
const COIN_AS_TOKEN = '0xfffffffffffffffffffffffffffffffffffffffe';

/** Tolerates a thousandth less: some tokens lose a unit with each transfer. */
const covers = (amount: bigint, wanted: bigint) => amount * 1000n >= wanted * 999n;

/**
 * Simulates the swap before anything is signed. Throws if the swap would fail, or do something else than the quote
 * says. If the simulation itself doesn't work, this only checks that the transaction goes to a contract.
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
  // The payment must use the new allowance. Otherwise the spender could take that amount later, a second time.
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
  // If the present allowance is large enough, the simulation keeps it. With a smaller one, it couldn't show that the
  // swap takes more than the quote says.
  const isNew = spender !== undefined && allowed < most;
  const toCall = (to: string, method: string, ...args: unknown[]): Call => ({
    to,
    data: erc20.encodeFunctionData(method, args),
  });
  const readBalance = (currency: Currency): Call =>
    currency.isNative
      ? { to: MULTICALL, data: multicall.encodeFunctionData('getEthBalance', [account]) }
      : toCall(currency.address, 'balanceOf', account);
  // Some tokens accept a new allowance only after the old one has been set to 0. Others refuse an allowance of 0, so
  // the results of these calls are ignored.
  const units = isNew ? [...(allowed ? [0n] : []), most] : [];
  const approvals = units.map(value => toCall(sold, 'approve', spender, value));
  const reads = [readBalance(tokenIn), readBalance(tokenOut)];
  if (spender) reads.push(toCall(sold, 'allowance', account, spender));

  const calls = [...approvals, ...reads, transaction, ...reads];
  const results = (await simulate(account, calls, provider)).slice(approvals.length);
  const [swap, ...after] = results.slice(reads.length);
  if (!swap) throw new Error('The simulation returned no result for the swap');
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

/** Throws if a contract doesn't return a number. */
const toNumber = (result: CallResult | undefined): bigint =>
  erc20.decodeFunctionResult('balanceOf', result?.returnData ?? '0x')[0];

/**
 * Whether a log shows that the account loses a token or an NFT. Burnt ones don't count: a few tokens come with NFTs,
 * which are burnt when the token is transferred.
 */
function givesAway(account: string, { topics }: CallLog): boolean {
  const place = OWNER_AT[topics[0] ?? ''] ?? 0;
  return topics[place] === zeroPadValue(account, 32) && topics[place + 1] !== ZeroHash;
}

/** Throws if there is no contract at the address. Coins that are sent there would be lost. */
async function requireContract(address: string, provider: ChainProvider): Promise<void> {
  if ((await provider.getCode(address)) === '0x') throw new SwapError('WRONG_QUOTE');
}
