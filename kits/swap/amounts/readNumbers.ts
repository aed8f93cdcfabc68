import { readNumber } from '../../readNumber';
import { Percent } from './Percent';

/** More than any amount has, so that a pasted novel costs nothing. */
const LONGEST = 80;

/** Also the point of an abbreviated currency before or after the number, such as "Rs.". */
const NO_PART = /^\D*\p{L}\p{M}*\.|\p{L}\p{M}*\.(?!\d)|[^\d.,]/gu;

/** As explorers and spreadsheets write very small and very large numbers. */
const WITH_EXPONENT = /^(\D*\d[\d.,]*)e([-\u2212]?)\+?(\d+)\D*$/i;

/** The decimal number that somebody types or pastes, as they go on typing: it may still end with its point. */
export function sanitizeNumber(text: string, mostDecimals = LONGEST): string {
  const start = text.slice(0, LONGEST);
  const [, factor = start, minus, exponent = '0'] = WITH_EXPONENT.exec(start) ?? [];
  const number = movePoint(readNumber(factor, NO_PART), Number(exponent) * (minus ? -1 : 1));
  const [whole = '', ...rest] = number.split('.');
  const digits = whole.replace(/^0+(?=\d)/, '');
  if (rest.length === 0 || mostDecimals === 0) return digits;
  return `${digits || '0'}.${rest.join('').slice(0, mostDecimals)}`;
}

/** Nothing when that takes more digits than any amount has. */
function movePoint(number: string, by: number): string {
  if (!by) return number;
  const [whole = '', decimals = ''] = number.split('.');
  const digits = whole + decimals;
  const point = whole.length + by;
  if (Math.max(point, digits.length) - Math.min(point, 0) > LONGEST) return '';
  if (point <= 0) return `0.${'0'.repeat(-point)}${digits}`;
  const end = digits.slice(point);
  return digits.slice(0, point).padEnd(point, '0') + (end && `.${end}`);
}

/** Reads "0.5" as a half per cent. Nothing when the text is no number. */
export function formatPercent(text: string): Percent | undefined {
  const [, whole, decimals = ''] = /^(\d{1,20})(?:[.,](\d{0,20}))?$/.exec(text.trim()) ?? [];
  if (!whole) return undefined;
  return new Percent(BigInt(whole + decimals), 100n * 10n ** BigInt(decimals.length));
}
