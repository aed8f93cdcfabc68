import { BigNumber } from 'bignumber.js';

/** Converts any value into an exact decimal, which is NaN if the value can't be read. */
export function safeNumber(value: unknown): BigNumber {
  try {
    // The cast is safe: the constructor throws if the value isn't a number.
    return new BigNumber(value as BigNumber.Value);
  } catch {
    return new BigNumber(Number.NaN);
  }
}
