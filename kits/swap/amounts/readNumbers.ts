import { readNumber } from '../../readNumber';
import { Percent } from './Percent';

/** More than any amount has, so that a pasted novel costs nothing. */
const LONGEST = 80;

/** Also the point of an abbreviated currency before or after the number, such as "Rs.". */
const NO_PART = /^\D*\p{L}\p{M}*\.|\p{L}\p{M}*\.(?!\d)|[^\d.,]/gu;

/** The decimal number that somebody types or pastes, as they go on typing: it may still end with its point. */
export function sanitizeNumber(text: string, mostDecimals = LONGEST): string {
  const [whole = '', ...rest] = readNumber(text.slice(0, LONGEST), NO_PART).split('.');
  const digits = whole.replace(/^0+(?=\d)/, '');
  if (rest.length === 0 || mostDecimals === 0) return digits;
  return `${digits || '0'}.${rest.join('').slice(0, mostDecimals)}`;
}

/** Reads "0.5" as a half per cent. Nothing when the text is no number. */
export function formatPercent(text: string): Percent | undefined {
  const [, whole, decimals = ''] = /^(\d{1,20})(?:[.,](\d{0,20}))?$/.exec(text.trim()) ?? [];
  if (!whole) return undefined;
  return new Percent(BigInt(whole + decimals), 100n * 10n ** BigInt(decimals.length));
}
