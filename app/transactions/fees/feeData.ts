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

/** The emoji of each speed; some appear with joiners that keep them in text size. */
export const SpeedIcons: Record<GasSpeed, string> = {
  slow: '\u{1F6B6}\u200D\uFE0F',
  normal: '\u{1F6F5}',
  fast: '\u200D\u{1F680}',
  custom: '\u2699\uFE0F',
};

/** What one unit of gas costs, in wei as decimal text. A gas price, or a cap with a tip. */
export interface FeeRecord {
  gasPrice?: string;
  maxFeePerGas?: string;
  maxPriorityFeePerGas?: string;
  /** For showing only. */
  baseFeePerGas?: string;
}

/** Fees by speed. Those of a chain are empty when they were asked for and can't be had. */
export type FeeData = Partial<Record<GasSpeed, FeeRecord>>;

/** What the user wants otherwise than the wallet proposes, of one transaction. */
export interface CustomParams {
  speed?: GasSpeed;
  gasLimit?: string;
  nonce?: number;
  /** What the speed "custom" pays. */
  fees?: FeeRecord;
  /** What was kept back for the normal speed when all of a coin was chosen. */
  reserved?: FeeRecord;
}

const getPrice = ({ maxFeePerGas, gasPrice }: FeeRecord) =>
  new BigNumber(maxFeePerGas ?? gasPrice ?? 0);

/**
 * What one request can pay: the chain's fees and its own. All of a coin leaves nothing for a fee that has risen since.
 * So what was kept back for it counts as long as it is more than the slow fee.
 */
export function offerFees(
  chain: FeeData | undefined,
  { fees, reserved }: CustomParams,
): FeeData | undefined {
  if (!chain?.normal) return chain;
  const { slow, normal } = chain;
  const isOfKind = (record: FeeRecord | undefined): record is FeeRecord =>
    record !== undefined && getGasFeeType(record) === getGasFeeType(normal);
  // A network of the user's own tells one fee only.
  const least = slow ? getPrice(slow) : getPrice(normal).times(0.9);
  const isEnough =
    isOfKind(reserved) && least.lt(getPrice(reserved)) && getPrice(reserved).lt(getPrice(normal));
  const present = isEnough ? { ...normal, ...reserved } : normal;
  return { ...chain, normal: present, custom: isOfKind(fees) ? fees : present };
}

/**
 * The fee fields of a request at that speed; nothing while nobody knows them. Those of the other kind are there
 * without a value: laid over a request, they leave it one kind.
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

/** Of a request, or of what one unit of gas costs. */
export const getGasFeeType = (fees: Pick<FeeRecord, 'maxFeePerGas'>): GasFeeType =>
  fees.maxFeePerGas ? GasFeeType.EIP1559 : GasFeeType.LEGACY;

/** The most that a request can cost in fees, in wei as decimal text. What is missing counts as 0. */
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

/** The same of values that are being edited; 0 while one of them is missing. */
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
