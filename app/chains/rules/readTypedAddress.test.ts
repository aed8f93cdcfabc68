/*
 * Checks that pasted addresses lose invisible characters and spaces, while names and doubtful
 * texts keep theirs.
 */
import { readTypedAddress } from './readTypedAddress';

const ADDRESS = '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266';
const DIGITS = ADDRESS.slice(2).toLowerCase();
/**
 * Full-width forms lie 0xfee0 above their ASCII signs: "0" (0x30) becomes 0xff10. NFKC
 * normalization turns them back.
 */
const toFullWidth = (text: string) =>
  text.replace(/\w/g, sign => String.fromCharCode(sign.charCodeAt(0) + 0xfee0));

// Characters are dropped only if an address results. "0xf3…9F" is too short for one, so its joiner
// stays, just as it does in the emoji.
test.each([
  ['an address between bidirectional control characters', ` \u2066${ADDRESS}\u2069\n`, ADDRESS],
  [
    'an address with a zero-width space and a soft hyphen',
    ADDRESS.replace('e5', 'e\u200b5\u00ad'),
    ADDRESS,
  ],
  [
    'an address with spaces and a line break',
    ADDRESS.replace(/.{6}/g, '$& ').replace(' ', '\n'),
    ADDRESS,
  ],
  ['an address in full-width characters', toFullWidth(ADDRESS), ADDRESS],
  ['an address that is displayed in reverse, unchanged', `0x\u202e${DIGITS}`, `0x\u202e${DIGITS}`],
  ['a text that only looks like an address, unchanged', '0xf3\u200d9F', '0xf3\u200d9F'],
  ['a name after a left-to-right mark', '\u200ealice.kel', 'alice.kel'],
  ['a name with a joined emoji, unchanged', '👩\u200d🚀.kel', '👩\u200d🚀.kel'],
  // "a-b.kel" may belong to somebody else.
  ['a name in which iOS replaced "--" with a dash', 'a—b.kel', 'a--b.kel'],
])('reads %s', (_what, text, read) => {
  expect(readTypedAddress(text)).toBe(read);
});
