import { readTypedAddress } from './readTypedAddress';

const ADDRESS = '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266';
const DIGITS = ADDRESS.slice(2).toLowerCase();
const toFullWidth = (text: string) =>
  text.replace(/\w/g, sign => String.fromCharCode(sign.charCodeAt(0) + 0xfee0));

test.each([
  ['an address between marks of its direction', ` \u2066${ADDRESS}\u2069\n`, ADDRESS],
  ['an address that may be broken', ADDRESS.replace('e5', 'e\u200b5\u00ad'), ADDRESS],
  ['an address in groups and lines', ADDRESS.replace(/.{6}/g, '$& ').replace(' ', '\n'), ADDRESS],
  ['an address from a Japanese keyboard', toFullWidth(ADDRESS), ADDRESS],
  ['an address that is shown backwards', `0x\u202e${DIGITS}`, `0x\u202e${DIGITS}`],
  ['what only looks like an address', '0xf3\u200d9F', '0xf3\u200d9F'],
  ['a name after a mark of its direction', '\u200ealice.kel', 'alice.kel'],
  ['a name with an emoji of several', '👩\u200d🚀.kel', '👩\u200d🚀.kel'],
  // "a-b.kel" may belong to somebody else.
  ['a name whose hyphens an iPhone has joined', 'a—b.kel', 'a--b.kel'],
])('reads %s', (_what, text, read) => {
  expect(readTypedAddress(text)).toBe(read);
});
