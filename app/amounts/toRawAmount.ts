import { safeNumber } from './safeNumber';

/** Not what else the library reads as a number: "0x10", "1_000", a negative one. */
const AMOUNT = /^[\d.]+(e[+-]?\d+)?$/i;

/**
 * An amount of whole tokens in the smallest unit. Throws when it is no amount, or has a digit that the
 * token hasn't: nothing is rounded where money is sent.
 */
export function toRawAmount(amount: string, decimals: number): string {
  const raw = safeNumber(amount).shiftedBy(decimals);
  if (!AMOUNT.test(amount) || !raw.isInteger())
    throw new RangeError('This is no amount of the token');
  return raw.toFixed();
}
