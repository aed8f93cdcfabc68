import {
  findSecretFault,
  identifySecret,
  normalizeSecret,
  type SecretKind,
} from './importedSecret';

const PHRASE = 'test test test test test test test test test test test junk';
const KEY = 'ac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80';

const toList = (write: (word: string, place: number) => string) =>
  PHRASE.split(' ')
    .map((word, index) => write(word, index + 1))
    .join('\n');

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
  ['numbers in a column of their own', toList((word, at) => `${at}\t${word}`), 'seedPhrase'],
  ['numbers that stand close', toList((word, at) => `${at})${word}`), 'seedPhrase'],
  ['a list with dots before its words', toList(word => `• ${word}`), 'seedPhrase'],
  // Phones replace two spaces by a full stop.
  ['words that end in full stops', PHRASE.replaceAll(' ', '. '), 'seedPhrase'],
  ['a phrase between quotes', `“${PHRASE}”`, 'seedPhrase'],
  ['a phrase between marks of its direction', `\u200e\u2066${PHRASE}\u2069`, 'seedPhrase'],
  ['words with blanks of no width', PHRASE.replaceAll(' ', ' \u200b'), 'seedPhrase'],
  ['a word that is in no list', PHRASE.replace('junk', 'jank'), undefined],
  ['a wrong checksum', PHRASE.replace('junk', 'test'), undefined],
  ['eleven words', PHRASE.slice(5), undefined],
  ['a private key', KEY, 'privateKey'],
  ['the same key with a mark and in capitals', `0X${KEY.toUpperCase()}`, 'privateKey'],
  ['a key after a mark of its direction', `\u200e${KEY}`, 'privateKey'],
  ['a key between quotes', `"0x${KEY}"`, 'privateKey'],
  ['a key in groups of two', KEY.replace(/../g, '$& '), 'privateKey'],
  ['a key that a line breaks', `0x${KEY.slice(0, 40)}\n${KEY.slice(40)}`, 'privateKey'],
  ['a key with a digit too few', KEY.slice(1), undefined],
  ['an address', `0x${KEY.slice(0, 40)}`, undefined],
  ['nothing', ' ', undefined],
])('identifies the kind of secret in %s', async (_what, text, kind) => {
  expect(await identifySecret(normalizeSecret(text))).toBe(kind);
});

const WORD = /^Word 2 isn’t in any English seed phrase/;
const LENGTH = /not (11|25)/;

test.each<
  [string, SecretKind, string, whileTyped: RegExp | undefined, afterwards: RegExp | undefined]
>([
  ['nothing', 'seedPhrase', ' ', undefined, undefined],
  ['a good phrase', 'seedPhrase', PHRASE, undefined, undefined],
  ['a word half typed', 'seedPhrase', 'test jun', undefined, WORD],
  ['a misspelled word', 'seedPhrase', 'test jank, ', WORD, WORD],
  ['a misspelled word of a numbered list', 'seedPhrase', '1. test 2. jank 3.', WORD, WORD],
  ['the first four letters of a word', 'seedPhrase', 'test lega ', /“legal”/, /“legal”/],
  ['eleven words', 'seedPhrase', PHRASE.slice(5), undefined, LENGTH],
  ['25 words', 'seedPhrase', 'test '.repeat(25), LENGTH, LENGTH],
  ['a wrong checksum', 'seedPhrase', PHRASE.replace('junk', 'test'), undefined, /order/],
  ['a key as a phrase', 'seedPhrase', KEY, /not a seed phrase/, /not a seed phrase/],
  ['a phrase as a key', 'privateKey', PHRASE, /not a private key/, /not a private key/],
  ['half a key', 'privateKey', `0x${KEY.slice(32)}`, undefined, /64 characters/],
  ['half a key in groups', 'privateKey', 'ac09 74be', undefined, /64 characters/],
  ['a key with a letter of another kind', 'privateKey', 'g', /64 characters/, /64 characters/],
])(
  'explains the fault of %s, while typing only if more letters cannot fix it',
  async (_what, kind, text, whileTyped, afterwards) => {
    const faults = [
      await findSecretFault(text, kind, false),
      await findSecretFault(text, kind, true),
    ];
    expect(faults).toEqual(
      [whileTyped, afterwards].map(fault => fault && expect.stringMatching(fault)),
    );
  },
);
