import { BIDI_CONTROLS, BLANK } from 'kits/dapp/hiddenLetters';

/*
 * Sites, dApps, contracts, tokens, nodes and servers write texts that the wallet shows. Users mustn't mistake them for
 * the wallet's own words. So names are short and appear only where names belong, and all other texts are in quotation
 * marks. Each such text passes through one of these functions before it is shown.
 */

/** Characters that change the look of the one before them, as in "🏳️‍🌈". They have no width. */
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

/**
 * Makes a text one line that reads as it is written: without gaps and without characters that change the reading
 * direction. Empty if nothing is visible. Applying it again changes nothing.
 */
export function toLine(text: unknown, longest = MOST_LOOKED_AT, end = '…'): string {
  if (typeof text !== 'string') return '';
  const line = text.slice(0, MOST_LOOKED_AT).replace(BIDI_CONTROLS, '').replace(GAP, ' ').trim();
  if (!VISIBLE.test(line)) return '';
  const letters = [...line];
  return letters.length > longest ? `${letters.slice(0, longest).join('')}${end}` : line;
}

/** The name of a site, a dApp or a collection, cut to 30 characters. */
export const toName = (text: unknown): string => toLine(text, LONGEST_NAME);

/**
 * A server's name for a network, an NFT or a transaction. It may have 60 characters, but is quoted if it has more than
 * 30.
 */
export function toLabel(text: unknown): string {
  const quoted = quote(text, LONGEST_LABEL);
  return [...quoted].length > LONGEST_NAME + '“”'.length ? quoted : toName(text);
}

/** A token's symbol, cut to 8 characters. */
export const toSymbol = (text: unknown): string => toLine(text, LONGEST_SYMBOL, '...');

/**
 * A token's symbol beside an amount, cut to 20 characters: the symbols of two honest tokens may differ only at their
 * ends.
 */
export const toUnit = (text: unknown): string => toLine(text, LONGEST_UNIT, '...');

/**
 * Puts a text in quotation marks. Its own quotation marks are removed, so that it can't end the quotation. Empty if
 * nothing is visible.
 */
export function quote(text: unknown, longest = LONGEST_QUOTATION): string {
  if (typeof text !== 'string') return '';
  const words = toLine(text.slice(0, MOST_LOOKED_AT).replace(QUOTATION_MARKS, ''), longest);
  return words && `“${words}”`;
}

/** Like `quote`, but for a text of several paragraphs. Each paragraph stays on a line of its own. */
export function quoteText(text: unknown): string {
  if (typeof text !== 'string') return '';
  const words = text
    .slice(0, LONGEST_TEXT)
    .replace(BIDI_CONTROLS, '')
    .replace(QUOTATION_MARKS, '')
    .replace(GAP, gap => (gap.includes('\n') ? '\n' : ' '))
    .trim();
  return VISIBLE.test(words) ? `“${words}”` : '';
}
