import { safeNumber } from './safeNumber';

/**
 * An amount of whole tokens in the smallest unit. Throws when it is no amount, or has a digit that the
 * token hasn't: nothing is rounded where money is sent.
 */
export function toRawAmount(amount: string, decimals: number): string {
  const raw = safeNumber(amount).shiftedBy(decimals);
  if (!raw.isInteger() || raw.isNegative()) throw new RangeError('This is no amount of the token');
  return raw.toFixed();
}
