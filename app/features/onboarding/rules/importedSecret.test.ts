/*
 * Checks the way from pasted text to a verdict: `normalizeSecret` strips what surrounds a secret,
 * `identifySecret` names its kind, and `findSecretFault` does both itself and turns a failure into
 * a message. Both tables use one valid phrase of twelve words and one key of 64 digits, and derive
 * most faulty texts from them.
 */
import {
  findSecretFault,
  identifySecret,
  normalizeSecret,
  type SecretKind,
} from './importedSecret';

const PHRASE = 'test test test test test test test test test test test junk';
const KEY = 'ac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80';

/**
 * Writes the phrase as a list with one word per line; `place` counts from 1, so the first line can
 * be '1. test'.
 */
const toList = (write: (word: string, place: number) => string) =>
  PHRASE.split(' ')
    .map((word, index) => write(word, index + 1))
    .join('\n');

// In '1)test' the bracket becomes a blank, and the bare '1' is then dropped as a list number. The
// key in groups of two shows why the joined text is tried as a key first: pairs such as '09' and
// '74' would otherwise be dropped too. `PHRASE.slice(5)` cuts off the first 'test ', which leaves
// eleven words.
test.each([
  ['a phrase with capitals and blanks around it', `\n ${PHRASE.toUpperCase()}  `, 'seedPhrase'],
  ['a phrase of 24 words', `${'abandon '.repeat(23)}art`, 'seedPhrase'],
  [
    'a phrase with a tab, a line break and two blanks',
    `${PHRASE} `.replace(/(t) (\w+) (\w+) /, '$1\t$2\r\n$3  '),
    'seedPhrase',
  ],
  ['a list with commas', PHRASE.replaceAll(' ', ', '), 'seedPhrase'],
  ['a numbered list', toList((word, at) => `${at}. ${word}`), 'seedPhrase'],
  ['a numbered list with tabs', toList((word, at) => `${at}\t${word}`), 'seedPhrase'],
  [
    'a numbered list without blanks after the numbers',
    toList((word, at) => `${at})${word}`),
    'seedPhrase',
  ],
  ['a bulleted list', toList(word => `• ${word}`), 'seedPhrase'],
  // Phones replace two spaces by a full stop.
  ['a phrase with a full stop after each word', PHRASE.replaceAll(' ', '. '), 'seedPhrase'],
  ['a phrase between quotes', `“${PHRASE}”`, 'seedPhrase'],
  ['a phrase between invisible direction marks', `\u200e\u2066${PHRASE}\u2069`, 'seedPhrase'],
  ['a phrase with zero-width spaces', PHRASE.replaceAll(' ', ' \u200b'), 'seedPhrase'],
  ['a phrase with a misspelled word', PHRASE.replace('junk', 'jank'), undefined],
  ['a phrase with a wrong checksum', PHRASE.replace('junk', 'test'), undefined],
  ['eleven words', PHRASE.slice(5), undefined],
  ['a private key', KEY, 'privateKey'],
  ['a private key in capitals, with "0X"', `0X${KEY.toUpperCase()}`, 'privateKey'],
  ['a key after an invisible direction mark', `\u200e${KEY}`, 'privateKey'],
  ['a key between quotes', `"0x${KEY}"`, 'privateKey'],
  ['a key in groups of two', KEY.replace(/../g, '$& '), 'privateKey'],
  ['a key with a line break', `0x${KEY.slice(0, 40)}\n${KEY.slice(40)}`, 'privateKey'],
  ['a key that is one digit short', KEY.slice(1), undefined],
  ['an address', `0x${KEY.slice(0, 40)}`, undefined],
  ['an empty text', ' ', undefined],
])('identifies the kind of secret in %s', async (_what, text, kind) => {
  expect(await identifySecret(normalizeSecret(text))).toBe(kind);
});

const WORD = /^Word 2 isn’t in any English seed phrase/;
/**
 * Eleven and 25 are both outside the allowed lengths, but only eleven can still grow into one.
 */
const LENGTH = /not (11|25)/;

// While typing, 'jun' is not judged, as no blank or mark follows it, whereas 'jank, ' is. Half a
// key may still grow to 64 digits, but 'g' fits no key, so its message comes at once.
test.each<
  [string, SecretKind, string, whileTyped: RegExp | undefined, afterwards: RegExp | undefined]
>([
  ['an empty text', 'seedPhrase', ' ', undefined, undefined],
  ['a valid phrase', 'seedPhrase', PHRASE, undefined, undefined],
  ['a half-typed word', 'seedPhrase', 'test jun', undefined, WORD],
  ['a misspelled word', 'seedPhrase', 'test jank, ', WORD, WORD],
  ['a misspelled word in a numbered list', 'seedPhrase', '1. test 2. jank 3.', WORD, WORD],
  ['the first four letters of a word', 'seedPhrase', 'test lega ', /“legal”/, /“legal”/],
  ['eleven words', 'seedPhrase', PHRASE.slice(5), undefined, LENGTH],
  ['25 words', 'seedPhrase', 'test '.repeat(25), LENGTH, LENGTH],
  [
    'a phrase with a wrong checksum',
    'seedPhrase',
    PHRASE.replace('junk', 'test'),
    undefined,
    /order/,
  ],
  ['a private key typed as a phrase', 'seedPhrase', KEY, /not a seed phrase/, /not a seed phrase/],
  [
    'a phrase typed as a private key',
    'privateKey',
    PHRASE,
    /not a private key/,
    /not a private key/,
  ],
  ['half a key', 'privateKey', `0x${KEY.slice(32)}`, undefined, /64 characters/],
  ['half a key in groups', 'privateKey', 'ac09 74be', undefined, /64 characters/],
  [
    'a key with a letter that is not hexadecimal',
    'privateKey',
    'g',
    /64 characters/,
    /64 characters/,
  ],
])(
  'explains the fault of %s, while typing only if more letters cannot fix it',
  async (_what, kind, text, whileTyped, afterwards) => {
    const faults = [
      await findSecretFault(text, kind, false),
      await findSecretFault(text, kind, true),
    ];
    // An `undefined` expectation stays as it is, so it demands that there is no message.
    expect(faults).toEqual(
      [whileTyped, afterwards].map(fault => fault && expect.stringMatching(fault)),
    );
  },
);
