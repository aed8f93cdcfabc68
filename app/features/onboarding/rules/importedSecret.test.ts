import {
  findSecretFault,
  identifySecret,
  normalizeSecret,
  type SecretKind,
} from './importedSecret';

const PHRASE = 'test test test test test test test test test test test junk';
const KEY = 'ac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80';

test.each([
  ['a phrase with capitals and blanks around it', `\n ${PHRASE.toUpperCase()}  `, 'seedPhrase'],
  ['a phrase of 24 words', `${'abandon '.repeat(23)}art`, 'seedPhrase'],
  [
    'a phrase with a tab, a line break and two blanks',
    `${PHRASE} `.replace(/(t) (\w+) (\w+) /, '$1\t$2\r\n$3  '),
    'seedPhrase',
  ],
  ['a list with commas', PHRASE.replaceAll(' ', ', '), 'seedPhrase'],
  ['a phrase between marks of its direction', `\u200e\u2066${PHRASE}\u2069`, 'seedPhrase'],
  ['words with blanks of no width', PHRASE.replaceAll(' ', ' \u200b'), 'seedPhrase'],
  ['a word that is in no list', PHRASE.replace('junk', 'jank'), undefined],
  ['a wrong checksum', PHRASE.replace('junk', 'test'), undefined],
  ['eleven words', PHRASE.slice(5), undefined],
  ['a private key', KEY, 'privateKey'],
  ['the same key with a mark and in capitals', `0X${KEY.toUpperCase()}`, 'privateKey'],
  ['a key after a mark of its direction', `\u200e${KEY}`, 'privateKey'],
  ['a key with a digit too few', KEY.slice(1), undefined],
  ['an address', `0x${KEY.slice(0, 40)}`, undefined],
  ['nothing', ' ', undefined],
])('tells what to import from %s', async (_what, text, kind) => {
  expect(await identifySecret(normalizeSecret(text))).toBe(kind);
});

const WORD = /^Word 2 isn’t in any seed phrase/;
const LENGTH = /not (11|25)/;

test.each<
  [string, SecretKind, string, whileTyped: RegExp | undefined, afterwards: RegExp | undefined]
>([
  ['nothing', 'seedPhrase', ' ', undefined, undefined],
  ['a good phrase', 'seedPhrase', PHRASE, undefined, undefined],
  ['a word half typed', 'seedPhrase', 'test jun', undefined, WORD],
  ['a misspelled word', 'seedPhrase', 'test jank, ', WORD, WORD],
  ['eleven words', 'seedPhrase', PHRASE.slice(5), undefined, LENGTH],
  ['25 words', 'seedPhrase', 'test '.repeat(25), LENGTH, LENGTH],
  ['a wrong checksum', 'seedPhrase', PHRASE.replace('junk', 'test'), undefined, /order/],
  ['a key as a phrase', 'seedPhrase', KEY, /not a seed phrase/, /not a seed phrase/],
  ['a phrase as a key', 'privateKey', PHRASE, /not a private key/, /not a private key/],
  ['half a key', 'privateKey', `0x${KEY.slice(32)}`, undefined, /64 characters/],
  ['a key with a letter of another kind', 'privateKey', 'g', /64 characters/, /64 characters/],
])(
  'says of %s what is wrong, and while it is typed only what stays wrong',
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
