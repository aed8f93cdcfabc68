import { readNumber, toPlainSigns } from '../../readNumber';
import { Percent } from './Percent';

/** More than any amount has, so that a pasted novel costs nothing. */
const LONGEST = 80;

/** Tokens have digits in their names: "1INCH 5" are five. */
const NAME_BEFORE = /^[^\s.,]*\p{L}\S*\s+(?=[\d.,])/u;

/** Also with blanks or apostrophes between thousands, but without the point of "Rs.500". */
const NUMBER = /(?:(?<!\p{L})[.,])?\d(?:[\d.,]|[\p{Zs}'’](?=\d{3}(?!\d)))*|^[.,]$/u;

/** As explorers and spreadsheets write very small and very large numbers. "5 E4C" are five of a token. */
const EXPONENT = /^(?:e|\p{Zs}e(?!\S*\p{L}))([-\u2212]?)\+?(\d+)/iu;

/**
 * The first decimal number of what somebody types or pastes, as they go on typing: it may still end with its point.
 */
export function sanitizeNumber(text: string, mostDecimals = LONGEST): string {
  const plain = toPlainSigns(text.slice(0, LONGEST)).trim().replace(NAME_BEFORE, '');
  const { 0: factor, index } = NUMBER.exec(plain) ?? { 0: '', index: 0 };
  const [, minus, exponent = '0'] = EXPONENT.exec(plain.slice(index + factor.length)) ?? [];
  const number = movePoint(
    readNumber(factor.replace(/[^\d.,]/g, '')),
    Number(exponent) * (minus ? -1 : 1),
  );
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
