import { BLANK, TURNING_MARKS } from 'kits/dapp/hiddenLetters';

/*
 * Sites, dApps, contracts, tokens, nodes and servers write texts that the wallet shows. Nobody may take one for the
 * wallet's own words: so a name is short and stands where names stand, and whatever else is said stands in quotation
 * marks. Each such text passes one of these functions on its way to the screen.
 */

/** They shape the letter before them, as in "🏳️‍🌈", and take no room. */
const SHAPING = '\\u200c\\u200d\\ufe00-\\ufe0f\\u{e0020}-\\u{e007f}';
const GAP = new RegExp(`^[${BLANK}]+|(?![${SHAPING}])[${BLANK}]{2,}|[\\s\\p{Cc}]`, 'gu');
const VISIBLE = new RegExp(`[^${BLANK}]`, 'u');
const QUOTATION_MARKS =
  /["\u00ab\u00bb\u02ba\u02ee\u201c-\u201f\u2033\u2036\u275d\u275e\u301d-\u301f\uff02]/g;

const MOST_LOOKED_AT = 1000;
const LONGEST_NAME = 30;
const LONGEST_LABEL = 60;
const LONGEST_SYMBOL = 8;
const LONGEST_UNIT = 20;
const LONGEST_QUOTATION = 80;
const LONGEST_TEXT = 10_000;

/** One line that reads as it is written. Empty when nothing of the text can be seen. A second time changes nothing. */
export function toLine(text: unknown, longest = MOST_LOOKED_AT, end = '…'): string {
  if (typeof text !== 'string') return '';
  const line = text.slice(0, MOST_LOOKED_AT).replace(TURNING_MARKS, '').replace(GAP, ' ').trim();
  if (!VISIBLE.test(line)) return '';
  const letters = [...line];
  return letters.length > longest ? `${letters.slice(0, longest).join('')}${end}` : line;
}

/** What a site, a dApp or a collection calls itself. */
export const toName = (text: unknown): string => toLine(text, LONGEST_NAME);

/** What a server calls a network, a piece of a collection or a transaction: quoted where it is longer than a name. */
export function toLabel(text: unknown): string {
  const quoted = quote(text, LONGEST_LABEL);
  return [...quoted].length > LONGEST_NAME + '“”'.length ? quoted : toName(text);
}

/** What a token calls itself. */
export const toSymbol = (text: unknown): string => toLine(text, LONGEST_SYMBOL, '...');

/** The same beside an amount that somebody has or pays: two honest tokens may differ in their last letters only. */
export const toUnit = (text: unknown): string => toLine(text, LONGEST_UNIT, '...');

/** What somebody says, in quotation marks that it can't end by itself. Empty when nothing is said. */
export function quote(text: unknown, longest = LONGEST_QUOTATION): string {
  if (typeof text !== 'string') return '';
  const words = toLine(text.slice(0, MOST_LOOKED_AT).replace(QUOTATION_MARKS, ''), longest);
  return words && `“${words}”`;
}

/** The same for a text of several paragraphs, each on a line of its own. */
export function quoteText(text: unknown): string {
  if (typeof text !== 'string') return '';
  const words = text
    .slice(0, LONGEST_TEXT)
    .replace(TURNING_MARKS, '')
    .replace(QUOTATION_MARKS, '')
    .replace(GAP, gap => (gap.includes('\n') ? '\n' : ' '))
    .trim();
  return VISIBLE.test(words) ? `“${words}”` : '';
}
