import { BigNumber } from 'bignumber.js';
import type { TxRequest } from '../requests/TxRequest';

export const GasSpeed = {
  SLOW: 'slow',
  NORMAL: 'normal',
  FAST: 'fast',
  CUSTOM: 'custom',
} as const;
export type GasSpeed = (typeof GasSpeed)[keyof typeof GasSpeed];

export const GasFeeType = { LEGACY: 'legacy', EIP1559: 'eip1559' } as const;
export type GasFeeType = (typeof GasFeeType)[keyof typeof GasFeeType];

/** `\uFE0F` shows a symbol as an emoji, not as text. */
export const SpeedIcons: Record<GasSpeed, string> = {
  slow: '\u{1F6B6}\u200D\uFE0F',
  normal: '\u{1F6F5}',
  fast: '\u200D\u{1F680}',
  custom: '\u2699\uFE0F',
};

/**
 * The price of one unit of gas, in wei as decimal text. Either `gasPrice`, or `maxFeePerGas` and
 * `maxPriorityFeePerGas`.
 */
export interface FeeRecord {
  gasPrice?: string;
  maxFeePerGas?: string;
  maxPriorityFeePerGas?: string;
  /** For showing only. */
  baseFeePerGas?: string;
}

/** Fees by speed. Empty if the chain's fees couldn't be fetched. */
export type FeeData = Partial<Record<GasSpeed, FeeRecord>>;

/** What the user has changed in the wallet's proposal for one transaction. */
export interface CustomParams {
  speed?: GasSpeed;
  gasLimit?: string;
  nonce?: number;
  /** The fee of the speed "custom". */
  fees?: FeeRecord;
  /** The normal fee at the time when the user chose to send the whole balance of a native coin. */
  reserved?: FeeRecord;
}

const getPrice = ({ maxFeePerGas, gasPrice }: FeeRecord) =>
  new BigNumber(maxFeePerGas ?? gasPrice ?? 0);

/**
 * The fees that a request can choose from: those of the chain, and its own custom fee.
 *
 * If the user sends the whole balance, nothing is left for a normal fee that has risen since. Then the reserved fee
 * replaces the normal one, if it is still above the slow fee.
 */
export function offerFees(
  chain: FeeData | undefined,
  { fees, reserved }: CustomParams,
): FeeData | undefined {
  if (!chain?.normal) return chain;
  const { slow, normal } = chain;
  const isOfKind = (record: FeeRecord | undefined): record is FeeRecord =>
    record !== undefined && getGasFeeType(record) === getGasFeeType(normal);
  // A chain's node suggests no slow fee. 90 % of the normal fee counts as slow then.
  const least = slow ? getPrice(slow) : getPrice(normal).times(0.9);
  const isEnough =
    isOfKind(reserved) && least.lt(getPrice(reserved)) && getPrice(reserved).lt(getPrice(normal));
  const present = isEnough ? { ...normal, ...reserved } : normal;
  return { ...chain, normal: present, custom: isOfKind(fees) ? fees : present };
}

/**
 * The fee fields of a request at that speed. `undefined` if the fees are unknown. The fields of the other fee type are
 * present, but `undefined`, so that they overwrite those of a request.
 */
export function pickFees(
  feeData: FeeData | undefined,
  speed: GasSpeed = GasSpeed.NORMAL,
): Pick<TxRequest, 'gasPrice' | 'maxFeePerGas' | 'maxPriorityFeePerGas'> | undefined {
  const record = feeData?.[speed] ?? feeData?.normal ?? {};
  const { gasPrice, maxFeePerGas, maxPriorityFeePerGas = '0' } = record;
  if (maxFeePerGas) {
    return { gasPrice: undefined, maxFeePerGas, maxPriorityFeePerGas };
  }
  if (gasPrice) {
    return { gasPrice, maxFeePerGas: undefined, maxPriorityFeePerGas: undefined };
  }
  return undefined;
}

export const getGasFeeType = (fees: Pick<FeeRecord, 'maxFeePerGas'>): GasFeeType =>
  fees.maxFeePerGas ? GasFeeType.EIP1559 : GasFeeType.LEGACY;

/** The highest possible gas fee of a request, in wei as decimal text. Missing fields count as 0. */
export function calculateTotalFee(
  request: Partial<TxRequest>,
  { gasLimit = request.gasLimit }: { gasLimit?: string } = {},
): string {
  const price =
    getGasFeeType(request) === GasFeeType.EIP1559 ? request.maxFeePerGas : request.gasPrice;
  return new BigNumber(price || 0).times(gasLimit || 0).toFixed();
}

interface EditedFees {
  type: GasFeeType;
  customParams: {
    gasLimit?: string | number;
    gasPrice?: string | number;
    maxBaseFee?: string | number;
    minerTip?: string | number;
  };
}

/** Like `calculateTotalFee`, for values that the user is editing. 0 while one of them is missing. */
export function calculateTotalFeeFromCustomParams({ type, customParams }: EditedFees): BigNumber {
  const { gasLimit, gasPrice, maxBaseFee, minerTip } = customParams;
  const parts = type === GasFeeType.LEGACY ? [gasPrice] : [maxBaseFee, minerTip];
  if (!gasLimit || parts.includes(undefined)) return new BigNumber(0);
  const price = parts.reduce<BigNumber>((sum, part) => sum.plus(part ?? 0), new BigNumber(0));
  return price.times(gasLimit);
}

const GWEI_DIGITS = 9;
const COIN_DIGITS = 18;

export const gweiToWei = (gwei: string | number): string =>
  new BigNumber(gwei).shiftedBy(GWEI_DIGITS).toFixed();

export const weiToGwei = (wei: string | number): string =>
  new BigNumber(wei).shiftedBy(-GWEI_DIGITS).toFixed();

export const weiToCoins = (wei: BigNumber.Value): string =>
  new BigNumber(wei).shiftedBy(-COIN_DIGITS).toFixed();
