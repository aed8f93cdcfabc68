/**
 * Chooses a word's form by count and ending: 2 and "box" give "boxes", while 1 or a non-number
 * leaves "box".
 */
const TAKES_ES = /(s|sh|o|z|x|ch)$/;

export function pluralize(count: number | string, word = '', plural?: string): string {
  const number = Number(count);
  if (Number.isNaN(number) || number === 1) return word;
  if (plural) return plural;
  if (word.endsWith('y')) return `${word.slice(0, -1)}ies`;
  return TAKES_ES.test(word) ? `${word}es` : `${word}s`;
}
