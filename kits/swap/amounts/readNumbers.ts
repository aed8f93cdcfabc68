import { Percent } from './Percent';

/** More than any amount has, so that a pasted novel costs nothing. */
const LONGEST = 80;

/** Numbers with their thousands set apart, by either sign. */
const GROUPED =
  /^\d{1,3}(?:(,)\d{3}(?:\1\d{3})*\.\d+|(\.)\d{3}(?:\2\d{3})*,\d+|([.,])\d{3}(?:\3\d{3})+)$/;

/**
 * The decimal number that somebody types or pastes, as they go on typing: it may still end with its point.
 * Either sign is a decimal one, unless the text shows that it sets thousands apart.
 */
export function sanitizeNumber(text: string, mostDecimals = LONGEST): string {
  const signs = text.slice(0, LONGEST).replace(/[^\d.,]/g, '');
  const [, ...groups] = GROUPED.exec(signs) ?? [];
  const separator = groups.find(Boolean);
  const plain = separator ? signs.replaceAll(separator, '') : signs;
  const [whole = '', ...rest] = plain.replaceAll(',', '.').split('.');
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
