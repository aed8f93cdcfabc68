import { Currencies, type CurrencyCode, WHOLE_CURRENCIES } from 'app/core/settings/currencies';
import { BigNumber } from 'bignumber.js';
import { safeNumber } from './safeNumber';

export type NumberOptions = {
  /** The code of the currency to write the number in. */
  currency?: string;
  /** A number nearer to zero than this is written as "<0.0001". */
  minimum?: number;
  /** From here on numbers are shortened, such as "1.5B". */
  abbreviate?: number;
  /** Writes the number in full: no least amount, no abbreviation and every digit that counts. */
  nonExponential?: boolean;
  /** Without it as many digits are written as there are. */
  maximumFractionDigits?: number;
  minimumFractionDigits?: number;
  /** True unless given: zeros at the end go, down to the fewest fraction digits. */
  removeTrailingZeros?: boolean;
  /** Gives a number below 1 more fraction digits where the most allowed say too little of it. */
  interpolateFractionDigits?: boolean;
  /** How many digits such a number shows after its leading zeros. */
  interpolateFractionDigitsBuffer?: number;
};

/**
 * No amount has more digits, before its point or after it: a token's decimals are one byte on the
 * chain. Whoever claims more doesn't get a text of that length.
 */
export const MOST_DIGITS = 255;

const UNITS = [
  { power: 12, letter: 'T' },
  { power: 9, letter: 'B' },
  { power: 6, letter: 'M' },
  { power: 3, letter: 'K' },
];

/** Beyond the last unit a number is written with an exponent. */
const LARGEST_ABBREVIATED = 1e15;
const DEFAULT_FRACTION_DIGITS = 2;
const DEFAULT_BUFFER = 4;

/**
 * The one way in which the app writes numbers. What isn't zero never reads as zero: "<0.0001".
 * Throws when the value is no finite number.
 */
export function formatSignificant(value: unknown, options: NumberOptions = {}): string {
  const number = safeNumber(value);
  if (!number.isFinite()) throw new RangeError('Only a finite number can be written');

  const size = number.abs();
  const inFull = isWrittenWhole(size, options) ? { ...options, ...WITHOUT_FRACTION } : options;
  const digits = Math.min(countFractionDigits(size, inFull), MOST_DIGITS);
  const bound = size.isZero() ? undefined : findBound(size, digits, options);
  const text = bound
    ? bound.toFormat()
    : (abbreviate(size, options) ?? writeDigits(size, digits, inFull));

  const isNegative = number.isNegative() && !size.isZero();
  const relation = bound ? (isNegative ? '>' : '<') : '';
  const sign = isNegative ? '-' : '';
  return relation + sign + (options.currency ? withCurrencySign(text, options.currency) : text);
}

const WITHOUT_FRACTION = { minimumFractionDigits: 0, maximumFractionDigits: 0 };

/** Below 1 all digits stay, so that the price of a cheap token is still told. */
export const isWrittenWhole = (size: BigNumber, { currency = '' }: { currency?: string }) =>
  size.gte(1) && WHOLE_CURRENCIES.includes(currency.toLowerCase());

function countFractionDigits(size: BigNumber, options: NumberOptions): number {
  const { currency, nonExponential, maximumFractionDigits, minimumFractionDigits = 0 } = options;
  const available = size.decimalPlaces() ?? 0;
  // A converted value has digits without end; its first ones say all.
  const isWidened = options.interpolateFractionDigits || (nonExponential && currency);
  if (nonExponential && !isWidened) return available;
  if (!isWidened) return Math.max(maximumFractionDigits ?? available, minimumFractionDigits);

  const leadingZeros = -(size.e ?? 0) - 1;
  const needed = size.isZero() || size.gte(1) ? 0 : leadingZeros + getBuffer(options);
  return Math.max(maximumFractionDigits ?? DEFAULT_FRACTION_DIGITS, minimumFractionDigits, needed);
}

const getBuffer = ({ interpolateFractionDigitsBuffer }: NumberOptions) =>
  interpolateFractionDigitsBuffer ?? DEFAULT_BUFFER;

/** The least amount that can be written, when the number is smaller. */
function findBound(size: BigNumber, digits: number, { minimum, nonExponential }: NumberOptions) {
  if (minimum !== undefined && !nonExponential && size.lt(minimum)) return new BigNumber(minimum);
  return size.dp(digits).isZero() ? new BigNumber(1).shiftedBy(-digits) : undefined;
}

function abbreviate(size: BigNumber, options: NumberOptions): string | undefined {
  const { abbreviate: from, nonExponential } = options;
  const isWanted = from !== undefined && !nonExponential && size.gte(from);
  if (!isWanted && (size.e ?? 0) < MOST_DIGITS) return undefined;
  if (size.gte(LARGEST_ABBREVIATED)) return size.precision(3).toExponential();
  const digits = options.maximumFractionDigits ?? DEFAULT_FRACTION_DIGITS;
  // 999.999 million read as "1B", not as "1,000M".
  const rounded = size.precision(3 + digits);
  const unit = UNITS.find(({ power }) => rounded.gte(10 ** power));
  return unit && writeDigits(size.shiftedBy(-unit.power), digits, options) + unit.letter;
}

function writeDigits(
  size: BigNumber,
  digits: number,
  { minimumFractionDigits = 0, removeTrailingZeros = true }: NumberOptions,
): string {
  const rounded = size.dp(digits);
  const least = removeTrailingZeros ? minimumFractionDigits : digits;
  return rounded.toFormat(Math.min(Math.max(rounded.dp() ?? 0, least), MOST_DIGITS));
}

const NO_BREAK_SPACE = '\u00a0';

/** Puts a currency's sign where it belongs; one that has no sign here is named by its code. */
function withCurrencySign(digits: string, currency: string): string {
  const code = currency.toLowerCase();
  if (!isKnown(code)) return `${currency.toUpperCase()}${NO_BREAK_SPACE}${digits}`;
  const { sign, position } = Currencies[code].symbol;
  return position === 'head' ? sign + digits : digits + NO_BREAK_SPACE + sign;
}

const isKnown = (code: string): code is CurrencyCode => Object.hasOwn(Currencies, code);
