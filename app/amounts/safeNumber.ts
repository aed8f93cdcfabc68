import { BigNumber } from 'bignumber.js';

/** Any value as an exact decimal, which is not a number (`isNaN()`) when it can't be read. */
export function safeNumber(value: unknown): BigNumber {
  try {
    // The constructor refuses what is no number, also at run time.
    return new BigNumber(value as BigNumber.Value);
  } catch {
    return new BigNumber(Number.NaN);
  }
}
