import { Currencies, type CurrencyCode, WHOLE_CURRENCIES } from 'app/core/settings/currencies';
import { BigNumber } from 'bignumber.js';
import { safeNumber } from './safeNumber';

export type NumberOptions = {
  /** The code of the currency to write the number in. */
  currency?: string;
  /** If this is 0.0001, any number closer to zero is written as "<0.0001". */
  minimum?: number;
  /** Numbers from this one on are abbreviated: "1.5B". */
  abbreviate?: number;
  /** Writes the number in full: ignores `minimum` and `abbreviate` and, without a currency, `maximumFractionDigits`. */
  nonExponential?: boolean;
  /** By default, all digits are written. */
  maximumFractionDigits?: number;
  minimumFractionDigits?: number;
  /** Removes zeros at the end, down to `minimumFractionDigits`. Default: true. */
  removeTrailingZeros?: boolean;
  /** Lets a number below 1 have more digits than `maximumFractionDigits`, if leading zeros would hide its value. */
  interpolateFractionDigits?: boolean;
  /** How many digits follow the leading zeros of such a number. Default: 4. */
  interpolateFractionDigitsBuffer?: number;
};

/**
 * The most digits that a number can have before or after its decimal point: the `decimals` of an ERC-20 token are a
 * `uint8`. A value that claims more isn't written in full.
 */
export const MOST_DIGITS = 255;

const UNITS = [
  { power: 12, letter: 'T' },
  { power: 9, letter: 'B' },
  { power: 6, letter: 'M' },
  { power: 3, letter: 'K' },
];

/** Abbreviated numbers below this one get a letter: "1.5T". From this one on, they get an exponent: "1.23e+18". */
const LARGEST_ABBREVIATED = 1e15;
const DEFAULT_FRACTION_DIGITS = 2;
const DEFAULT_BUFFER = 4;

/**
 * Formats the app's amounts and prices. A number that isn't zero never becomes "0", but "<0.0001". Throws if the value
 * isn't a finite number.
 */
export function formatSignificant(value: unknown, options: NumberOptions = {}): string {
  const number = safeNumber(value);
  if (!number.isFinite()) throw new RangeError('Only a finite number can be formatted');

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

/**
 * Whether the currency is written without fraction digits. Numbers below 1 keep them, for the prices of cheap tokens.
 */
export const isWrittenWhole = (size: BigNumber, { currency = '' }: { currency?: string }) =>
  size.gte(1) && WHOLE_CURRENCIES.includes(currency.toLowerCase());

function countFractionDigits(size: BigNumber, options: NumberOptions): number {
  const { currency, nonExponential, maximumFractionDigits, minimumFractionDigits = 0 } = options;
  const available = size.decimalPlaces() ?? 0;
  // A converted value may have endless digits, so only the first ones are written.
  const isWidened = options.interpolateFractionDigits || (nonExponential && currency);
  if (nonExponential && !isWidened) return available;
  if (!isWidened) return Math.max(maximumFractionDigits ?? available, minimumFractionDigits);

  const leadingZeros = -(size.e ?? 0) - 1;
  const needed = size.isZero() || size.gte(1) ? 0 : leadingZeros + getBuffer(options);
  return Math.max(maximumFractionDigits ?? DEFAULT_FRACTION_DIGITS, minimumFractionDigits, needed);
}

const getBuffer = ({ interpolateFractionDigitsBuffer }: NumberOptions) =>
  interpolateFractionDigitsBuffer ?? DEFAULT_BUFFER;

/** The number in "<0.0001", if the value is too small to be written. */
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
  // 999.999 million becomes "1B", not "1,000M".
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

/** Adds a currency's sign on its usual side. Without a known sign, the code is used: "AUD 5". */
function withCurrencySign(digits: string, currency: string): string {
  const code = currency.toLowerCase();
  if (!isKnown(code)) return `${currency.toUpperCase()}${NO_BREAK_SPACE}${digits}`;
  const { sign, position } = Currencies[code].symbol;
  return position === 'head' ? sign + digits : digits + NO_BREAK_SPACE + sign;
}

const isKnown = (code: string): code is CurrencyCode => Object.hasOwn(Currencies, code);
