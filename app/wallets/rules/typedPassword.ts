import { trimMarks } from 'kits/trimMarks';

/*
 * In a password field that isn't masked, iPhones replace what the user types (smart punctuation): ' by ’, " by “, and
 * two hyphens by —. So the same keys can give a text that differs from the stored password. A new password is stored
 * without these replacements, but an existing one may have them.
 */

/** Undoes smart punctuation, such as ’ to ' and — to --. */
export const straighten = (text: string): string =>
  text
    .replace(/[‘’‚]/g, "'")
    .replace(/[“”„«»]/g, '"')
    .replace(/[–—]/g, '--')
    .replaceAll('…', '...');

/** The marks by which keyboards of different languages open a quotation, close it, and open an inner one. */
const ENGLISH = '“”‘';
const QUOTATION_MARKS = [ENGLISH, '„“‚', '„”‚', '””’', '«»‘'];

const bendQuotes = (text: string, [opening = '', closing = '', inner = '']: string): string =>
  text
    .replace(/(^|[\s([{-])'/g, `$1${inner}`)
    .replace(/(^|[\s([{-])"/g, `$1${opening}`)
    .replaceAll("'", '’')
    .replaceAll('"', closing);
const bendHyphens = (text: string): string => text.replaceAll('--', '—');
const bendDots = (text: string): string => text.replaceAll('...', '…');

/**
 * All texts that may be stored for the password that is typed now. Each kind of character may have been replaced or
 * not.
 */
export function toSpellings(typed: string): string[] {
  const text = trimMarks(typed);
  const ways = [
    [straighten],
    QUOTATION_MARKS.map(marks => (spelling: string) => bendQuotes(spelling, marks)),
    [bendHyphens],
    [bendDots],
  ];
  const spellings = ways.reduce(
    (found, changes) => found.flatMap(one => [one, ...changes.map(change => change(one))]),
    [text],
  );
  return [...new Set([typed, ...spellings])];
}

const MOST_TRIES = 2;

/**
 * The likeliest spellings of a typed password. At most two, because the Ziveder service limits the number of attempts.
 * The text as typed is always among them. Spellings that are equal in Unicode's form NFKC, such as "…" and three dots,
 * count as one: the service treats them as equal.
 */
export function toLikelySpellings(typed: string, isIOS: boolean): string[] {
  const text = trimMarks(typed);
  const straight = straighten(text);
  const bent = bendHyphens(bendQuotes(text, ENGLISH));
  const byForm = new Map<string, string>();
  for (const spelling of [isIOS ? straight : text, typed, straight, bent]) {
    const form = spelling.normalize('NFKC');
    if (!byForm.has(form)) byForm.set(form, spelling);
  }
  return [...byForm.values()].slice(0, MOST_TRIES);
}
