import { identifySecret, normalizeSecret } from './importedSecret';

const PHRASE = 'test test test test test test test test test test test junk';
const KEY = 'ac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80';

test.each([
  ['a phrase with capitals and blanks around it', `\n ${PHRASE.toUpperCase()}  `, 'seedPhrase'],
  ['a phrase of 24 words', `${'abandon '.repeat(23)}art`, 'seedPhrase'],
  ['two blanks between two words', PHRASE.replace(' ', '  '), undefined],
  ['a phrase on two lines', PHRASE.replace(' ', '\n'), undefined],
  ['a word that is in no list', PHRASE.replace('junk', 'jank'), undefined],
  ['a wrong checksum', PHRASE.replace('junk', 'test'), undefined],
  ['eleven words', PHRASE.slice(5), undefined],
  ['a private key', KEY, 'privateKey'],
  ['the same key with a mark and in capitals', `0X${KEY.toUpperCase()}`, 'privateKey'],
  ['a key with a digit too few', KEY.slice(1), undefined],
  ['an address', `0x${KEY.slice(0, 40)}`, undefined],
  ['nothing', ' ', undefined],
])('tells what to import from %s', async (_what, text, kind) => {
  expect(await identifySecret(normalizeSecret(text))).toBe(kind);
});
