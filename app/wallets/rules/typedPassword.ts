import { trimMarks } from 'kits/trimMarks';

/*
 * Where a password isn't masked, iPhones write other signs than the keys say: ’ for ', “ for " and — for two hyphens.
 * So the same keys may have given a stored password another text, and no password that exists may be taken for what
 * a new one would be.
 */

/** What the keys said. */
export const straighten = (text: string): string =>
  text
    .replace(/[‘’‚]/g, "'")
    .replace(/[“”„«»]/g, '"')
    .replace(/[–—]/g, '--')
    .replaceAll('…', '...');

/** How keyboards of different languages open and close a quotation, and how they open one within it. */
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

/** All texts that a stored password may have for what is typed now. Some of its signs may have been typed masked. */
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
 * The likeliest of them, for a service that counts the tries. The text as typed is always among them. The service takes
 * those for one that Unicode holds to be compatible, such as "…" and three dots.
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
