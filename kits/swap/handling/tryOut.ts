import { AbiCoder, Interface } from 'ethers';
import type { ChainProvider } from 'kits/chains';
import { MULTICALL } from '../../chains/readMany';
import { type Currency, getCurrencyAddress } from '../amounts/Currency';
import { Percent } from '../amounts/Percent';
import { erc20 } from '../erc20';
import { SwapError } from '../SwapError';
import type { DexQuote } from '../types';
import type { AllowedSwap } from './allow';
import { type Call, type CallResult, sendCoins } from './callAsAccount';
import { runTrial } from './runTrial';

const multicall = new Interface(['function getEthBalance(address owner) view returns (uint256)']);

/** But for a thousandth: some tokens lose a unit when they are moved. */
const covers = (amount: bigint, wanted: bigint) => amount * 1000n >= wanted * 999n;

/**
 * Has the chain work out what the account would pay and get, before anything is signed for it. Fails when the
 * swap would, or when it does something else than the quote says, such as taking another token. Not every node can
 * tell: then whatever goes to a contract passes.
 */
export async function tryOut(
  quote: DexQuote,
  { transaction, spender, allowed }: AllowedSwap,
  provider: ChainProvider,
  held: readonly string[],
): Promise<void> {
  const { params, maximumAmountIn, minimumAmountOut } = quote;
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
  const allowance = spender ? [ask(sold, 'allowance', account, spender)] : [];
  // A larger allowance stays as it is. With a smaller one in its place, the trial would hide who takes all of it.
  const isNew = spender && allowed < most;
  const calls = {
    // Some tokens want an old allowance to be taken back before there is a new one.
    approvals: isNew
      ? [...(allowed ? [0n] : []), most].map(units => ask(sold, 'approve', spender, units))
      : [],
    allowedBefore: allowance,
    pairBefore: pair,
    swap: [{ target: to, callData: data, value }],
    pairAfter: pair,
    allowedAfter: allowance,
  } as const;
  const trial = await runTrial(
    {
      account,
      tokens: [sold, getCurrencyAddress(tokenOut)],
      sellsCoin: tokenIn.isNative,
      spender,
      held,
      calls,
      transfer: tokenIn.isNative ? sendCoins(value) : ask(sold, 'transfer', spender ?? to, most),
    },
    provider,
  );
  if (!trial) return requireContract(to, provider);

  const [swap] = trial.swap;
  if (!swap.success) {
    throw AbiCoder.getBuiltinCallException('call', { to, data }, swap.returnData);
  }
  if (trial.takesOthers) {
    throw new SwapError('WRONG_QUOTE', 'It would take other tokens, too. Nothing was swapped.');
  }
  const [soldBefore, boughtBefore] = trial.pairBefore;
  const [soldAfter, boughtAfter] = trial.pairAfter;
  const paid = readNumber(soldBefore) - readNumber(soldAfter);
  const got = readNumber(boughtAfter) - readNumber(boughtBefore);
  const [allowedBefore, allowedAfter] = [trial.allowedBefore[0], trial.allowedAfter[0]];
  const used =
    allowedBefore && allowedAfter ? readNumber(allowedBefore) - readNumber(allowedAfter) : paid;
  // A new allowance that the swap doesn't use up would be for somebody else. An endless one stays whole.
  const paysAsQuoted = covers(most, paid) && covers(used, isNew ? paid : 0n);
  if (paysAsQuoted && covers(got, minimumAmountOut.quotient)) return;
  throw new SwapError(
    'WRONG_QUOTE',
    (paysAsQuoted && explainLoss(quote, got)) ||
      'You would get less than the quote says. Nothing was swapped.',
  );
}

/** Of everything. */
const BASIS_POINTS = 10_000n;

/** Some tokens keep a part of whatever is moved. Nothing for more than a tenth: that is hardly a fee. */
function explainLoss({ params, amounts }: DexQuote, got: bigint): string | undefined {
  const quoted = amounts.tokenOut.quotient;
  // Rounded up, as the slippage has to be.
  const points = ((quoted - got) * BASIS_POINTS + quoted - 1n) / quoted;
  if (points > BASIS_POINTS / 10n) return undefined;
  const lost = new Percent(points, BASIS_POINTS).toSignificant();
  const way =
    params.direction === 'exactIn' ? 'allow as much slippage' : 'enter how much you sell instead';
  return `You would get ${lost}% less than quoted. Nothing was swapped. If the token takes a fee, ${way}.`;
}

/** A token that won't tell leaves nothing to compare, and would silence a second node. */
function readNumber({ returnData }: CallResult): bigint {
  if (/^0x[\da-f]{64}$/i.test(returnData)) return BigInt(returnData);
  throw new SwapError('WRONG_QUOTE', 'A token tells no balance. Nothing was swapped.');
}

/** Coins that go to an address without one are lost. */
async function requireContract(address: string, provider: ChainProvider): Promise<void> {
  if ((await provider.getCode(address)) !== '0x') return;
  throw new SwapError('WRONG_QUOTE', 'There is no exchange at that address. Nothing was swapped.');
}
