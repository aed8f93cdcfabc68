import { toRawAmount } from 'app/amounts/toRawAmount';
import { BigNumber } from 'bignumber.js';

interface Funds {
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
  let raw: BigNumber;
  try {
    raw = new BigNumber(toRawAmount(amount, asset.decimals));
  } catch {
    return 'invalid';
  }
  if (asset.rawBalance !== undefined && raw.gt(asset.rawBalance)) return 'insufficientBalance';
  if (new BigNumber(fee).gt(coinBalance ?? 0)) return 'insufficientGasFee';
  const isTooMuch = asset.isNative && raw.plus(fee).gt(asset.rawBalance ?? 0);
  return isTooMuch ? 'insufficientBalance' : undefined;
}

/** A little stays behind for a fee that rises meanwhile: a millionth of a coin. */
const RESERVE = new BigNumber('1e12');

/** The most that can be sent, in whole tokens. */
export function getMaximum({ asset, fee = '0' }: Omit<Funds, 'coinBalance'>): string {
  const balance = new BigNumber(asset.rawBalance ?? 0);
  const free = asset.isNative ? balance.minus(fee).minus(RESERVE) : balance;
  return BigNumber.max(free, 0).shiftedBy(-asset.decimals).toFixed();
}
