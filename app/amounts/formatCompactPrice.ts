import { formatSignificant, MOST_DIGITS, type NumberOptions } from './formatSignificant';
import { safeNumber } from './safeNumber';

const SHOWN_DIGITS = 4;

type CompactPriceOptions = NumberOptions & {
  /** If at least this many zeros follow the decimal point, their count replaces them: "0.0₄1234". */
  acceptContinuousZerosAfterDot?: number;
};

type CompactPrice = {
  /** The number with all its zeros, for reading aloud. */
  value: string;
  /** Such as ["0.0", "4", "1234"]: the text before the count of zeros, the count, and the text after it. */
  pieces?: [start: string, zeros: string, end: string];
  /** Where the run of zeros begins and ends in `value`. */
  zeroCompactFrom?: number;
  zeroCompactTo?: number;
};

/** Writes 0.00001234 as 0.0₄1234. `NumberWithSubValues` shows the 4 as a subscript. */
export function formatCompactPrice(
  value: unknown,
  { acceptContinuousZerosAfterDot = Number.POSITIVE_INFINITY, ...options }: CompactPriceOptions,
): CompactPrice {
  const number = safeNumber(value);
  if (!number.isFinite() || number.isZero()) return { value: formatSignificant(value, options) };

  const rounded = number.precision(SHOWN_DIGITS);
  const zeros = -(rounded.e ?? 0) - 1;
  if (zeros < acceptContinuousZerosAfterDot || zeros >= MOST_DIGITS) {
    return { value: formatSignificant(value, options) };
  }

  const text = formatSignificant(rounded, { currency: options.currency, nonExponential: true });
  const from = text.indexOf('.') + 1;
  const to = from + zeros;
  return {
    value: text,
    pieces: [`${text.slice(0, from)}0`, String(zeros), text.slice(to)],
    zeroCompactFrom: from,
    zeroCompactTo: to,
  };
}

export type PrettyNumberFormat = CompactPriceOptions & {
  /** Overrides the other options. */
  formatOptions?: CompactPriceOptions;
  /** Shown if the value is missing or can't be formatted. */
  fallback?: string;
};

type NumberPieces = {
  pieces: string[];
  /** Only set if `pieces` has the three texts of a compact price, such as ["0.0", "4", "1234"]. */
  extra?: { value: string; zeroCompactFrom?: number; zeroCompactTo?: number };
};

export function prettyNumberPreprocessor(
  value: unknown,
  { formatOptions, fallback = FallbackString, ...options }: PrettyNumberFormat,
  debug = false,
): NumberPieces {
  try {
    const { pieces, ...extra } = formatCompactPrice(value, { ...options, ...formatOptions });
    return pieces ? { pieces, extra } : { pieces: [extra.value] };
  } catch (error) {
    if (debug) Log.error(error);
    return { pieces: [fallback] };
  }
}
