import { readNumber, toPlainSigns } from '../../readNumber';
import { Percent } from './Percent';

/** Longer than any amount. The rest of a long pasted text is ignored. */
const LONGEST = 80;

/** A token's name before the amount may contain digits: "1INCH 5" means 5. */
const NAME_BEFORE = /^[^\s.,]*\p{L}\S*\s+(?=[\d.,])/u;

/** Spaces and apostrophes may separate thousands. The point of "Rs.500" doesn't belong to the number. */
const NUMBER = /(?:(?<!\p{L})[.,])?\d(?:[\d.,]|[\p{Zs}'’](?=\d{3}(?!\d)))*|^[.,]$/u;

/** Scientific notation such as "1e-7", which explorers and spreadsheets use. In "5 E4C", E4C is a token's name. */
const EXPONENT = /^(?:e|\p{Zs}e(?!\S*\p{L}))([-\u2212]?)\+?(\d+)/iu;

/**
 * The first number in a typed or pasted text. It may end with a point, so that the user can type on: "12." stays "12.".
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

/** Moves the decimal point of a number. Returns an empty text if the result has more digits than any amount. */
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

/** Parses "0.5" as 0.5 %. `undefined` if the text isn't a number. */
export function formatPercent(text: string): Percent | undefined {
  const [, whole, decimals = ''] = /^(\d{1,20})(?:[.,](\d{0,20}))?$/.exec(text.trim()) ?? [];
  if (!whole) return undefined;
  return new Percent(BigInt(whole + decimals), 100n * 10n ** BigInt(decimals.length));
}
