import { toRawAmount } from 'app/amounts/toRawAmount';
import { BigNumber } from 'bignumber.js';

interface Funds {
  /** `rawBalance` is in the smallest unit. It is `undefined` if unknown. */
  asset: { decimals: number; isNative: boolean; rawBalance?: string };
  /** The balance of the native coin, in wei. */
  coinBalance: string | undefined;
  /** In wei. `undefined` if unknown. */
  fee: string | undefined;
}

export type FundsProblem = 'invalid' | 'insufficientBalance' | 'insufficientGasFee';

/** Returns why an amount can't be sent, or `undefined` if it can. The amount is in whole tokens. */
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
 * The smallest amount that can be sent, in whole tokens. The fee is estimated with it, not with 0: some tokens refuse a
 * transfer of 0, and for others it costs only half the fee.
 */
export function getMinimum({ decimals, rawBalance }: Funds['asset']): string {
  return Number(rawBalance) > 0 ? new BigNumber(1).shiftedBy(-decimals).toFixed() : '0';
}

/** A millionth of a coin, in wei. It stays in the account in case the fee rises meanwhile. */
const RESERVE = new BigNumber('1e12');

/**
 * The largest amount that can be sent, in whole tokens. `undefined` if the balance is unknown. For a native coin, also
 * if the fee is unknown.
 */
export function getMaximum({ asset, fee }: Omit<Funds, 'coinBalance'>): string | undefined {
  const { isNative, decimals, rawBalance } = asset;
  if (rawBalance === undefined || (isNative && fee === undefined)) return undefined;
  const free = isNative ? new BigNumber(rawBalance).minus(fee ?? 0).minus(RESERVE) : rawBalance;
  return BigNumber.max(free, 0).shiftedBy(-decimals).toFixed();
}
