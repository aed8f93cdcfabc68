import { safeNumber } from './safeNumber';

/** Excludes other texts that the library reads as numbers: "0x10", "1_000" and negative numbers. */
const AMOUNT = /^[\d.]+(e[+-]?\d+)?$/i;

/**
 * Converts an amount of whole tokens into the smallest unit. Throws if it is invalid or has more decimals than the
 * token: where money is sent, nothing is rounded.
 */
export function toRawAmount(amount: string, decimals: number): string {
  const raw = safeNumber(amount).shiftedBy(decimals);
  if (!AMOUNT.test(amount) || !raw.isInteger())
    throw new RangeError('Not a valid amount of the token');
  return raw.toFixed();
}
