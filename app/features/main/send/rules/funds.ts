import { toRawAmount } from 'app/amounts/toRawAmount';
import { BigNumber } from 'bignumber.js';

interface Funds {
  /** Its balance is in the smallest unit; absent while nobody knows it. */
  asset: { decimals: number; isNative: boolean; rawBalance?: string };
  /** Of the chain's own coin, in wei. */
  coinBalance: string | undefined;
  /** In wei; absent while nobody knows it. */
  fee: string | undefined;
}

export type FundsProblem = 'invalid' | 'insufficientBalance' | 'insufficientGasFee';

/** What stands in the way of sending that amount of whole tokens. */
export function findFundsProblem(amount: string, funds: Funds): FundsProblem | undefined {
  const { asset, coinBalance, fee = '0' } = funds;
  const { rawBalance = Number.POSITIVE_INFINITY } = asset;
  let raw: BigNumber;
  try {
    raw = new BigNumber(toRawAmount(amount, asset.decimals));
  } catch {
    return 'invalid';
  }
  if (raw.gt(rawBalance)) return 'insufficientBalance';
  if (new BigNumber(fee).gt(coinBalance ?? 0)) return 'insufficientGasFee';
  return asset.isNative && raw.plus(fee).gt(rawBalance) ? 'insufficientBalance' : undefined;
}

/**
 * The least that can be sent, in whole tokens, by which the fee is estimated: some tokens refuse to move
 * nothing, and the others do that for half the fee.
 */
export function getMinimum({ decimals, rawBalance }: Funds['asset']): string {
  return Number(rawBalance) > 0 ? new BigNumber(1).shiftedBy(-decimals).toFixed() : '0';
}

/** A little stays behind for a fee that rises meanwhile: a millionth of a coin. */
const RESERVE = new BigNumber('1e12');

/** The most that can be sent, in whole tokens; nothing before the balance and the coin's fee are known. */
export function getMaximum({ asset, fee }: Omit<Funds, 'coinBalance'>): string | undefined {
  const { isNative, decimals, rawBalance } = asset;
  if (rawBalance === undefined || (isNative && fee === undefined)) return undefined;
  const free = isNative ? new BigNumber(rawBalance).minus(fee ?? 0).minus(RESERVE) : rawBalance;
  return BigNumber.max(free, 0).shiftedBy(-decimals).toFixed();
}
