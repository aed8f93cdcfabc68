/*
 * Checks that `unmask` and `unmaskData` reveal long gaps and direction marks but leave ordinary
 * layout alone. A table fixes exact results, a scan over code points settles which characters
 * count as blanks, and the last test covers nested values and names.
 */
import { invalidParams } from './RpcError';
import { unmask, unmaskData } from './unmask';

const GAP = '\n'.repeat(80);
const INDENT = ' '.repeat(20);

// The limits are 40 blanks and 4 line breaks. `INDENT` twice after a line break makes 41, one too
// many. Five "\r\n" are only 10 blanks, but five breaks. U+E0020 takes two UTF-16 units yet counts
// once, so 20 groups of three give 60.
test.each([
  ['a long gap', `Welcome!${GAP}I give all`, 'Welcome!\n[80 blanks]\nI give all'],
  ['paragraphs', 'a\n\nb\r\n\r\nc\n\n    d', 'a\n\nb\r\n\r\nc\n\n    d'],
  ['indented lines', `\n${INDENT}a\n\n${INDENT}b`, `\n${INDENT}a\n\n${INDENT}b`],
  ['four line breaks before a name', `Yours,${'\n'.repeat(4)}Bob`, `Yours,${'\n'.repeat(4)}Bob`],
  ['more than four line breaks', `Yours,${'\r\n'.repeat(5)}Bob`, 'Yours,\n[10 blanks]\nBob'],
  ['a wide indent', `a\n${INDENT}${INDENT}b`, 'a\n[41 blanks]\nb'],
  ['two gaps', `${GAP}😀${GAP}`, '\n[80 blanks]\n😀\n[80 blanks]\n'],
  [
    'a gap of different invisible characters',
    `a${'\u200f \u{e0020}'.repeat(20)}b`,
    'a\n[60 blanks]\nb',
  ],
  ['a bidirectional control character', 'pay \u202eecila', 'pay \\u202eecila'],
  ['12 million invisible characters', '\u202e'.repeat(12e6), '\n[12000000 blanks]\n'],
])('the text that the user sees for %s', (_what, text, shown) => {
  expect(unmask(text)).toBe(shown);
});

test('only invisible characters count as blanks', () => {
  // The single characters at the end aren't in these classes, but fonts may render them as nothing.
  const invisible =
    /[\p{Default_Ignorable_Code_Point}\p{White_Space}\p{Cc}\u2800\ufff9-\ufffc\u{1d159}]/u;
  const wrong: string[] = [];
  for (let code = 0; code < 0xe2000; code++) {
    // Skips the surrogates, which aren't characters on their own. The loop goes on with 0xe000
    // itself in this same pass.
    if (code === 0xd800) code = 0xe000;
    // The planes in between have no invisible characters.
    if (code === 0x20000) code = 0xe0000;
    const character = String.fromCodePoint(code);
    // 41 copies are the fewest that exceed the limit of 40, so the label appears just for
    // characters that count as blanks.
    const isGap = unmask(character.repeat(41)).includes('[41 blanks]');
    // Catches errors both ways, and collects them so that a failure lists all the wrong code
    // points.
    if (isGap !== invisible.test(character)) wrong.push(code.toString(16));
  }
  expect(wrong).toEqual([]);
});

test('in data, gaps in values are shortened and gaps in names are rejected', () => {
  const deep = { a: [{ b: { c: { d: { e: { f: { g: `x${'\u2800'.repeat(2000)}y` } } } } } }] };
  const shown = unmaskData(deep);
  // Eight objects and arrays enclose "g", at two spaces each, which makes 16. Spaces surround the
  // label here, as JSON would write a line break as "\n".
  expect(shown).toContain(`\n${' '.repeat(16)}"g": "x [2000 blanks] y"`);
  expect(() => unmaskData({ [`a${GAP}`]: 1 })).toThrow(
    invalidParams('The message has names with gaps'),
  );
});
