import { type CompactPriceOptions, formatCompactPrice } from './formatCompactPrice';

export type PrettyNumberFormat = CompactPriceOptions & {
  /** Wins over the options beside it. */
  formatOptions?: CompactPriceOptions;
  /** What stands in the place of a value that is missing or can't be written. */
  fallback?: string;
};

export type NumberPieces = {
  pieces: string[];
  /** Present when the second piece counts zeros. */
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
