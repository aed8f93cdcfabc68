/*
 * Checks that names and symbols match anywhere, but an address only by its beginning and from nine
 * characters on.
 */
import { filterPattern } from './filterPattern';

const token = {
  address: '0xABCDEF1234567890abcdef1234567890ABCDEF12',
  name: 'Meadow Coin',
  symbol: 'MDW',
};

test.each([
  ['part of the name', 'dow c', true],
  ['part of the symbol', 'dw', true],
  ['the first nine characters of the address', '0xabcdef1', true],
  ['only the first eight characters of the address', '0xabcdef', false],
  ['the end of the address', '7890abcdef12', false],
  ['another name', 'river', false],
])('whether a search for %s finds a token: "%s"', (_what, query, isFound) => {
  expect(filterPattern(query, token)).toBe(isFound);
});

// Missing names must not turn into the text "undefined". That query has nine characters, so it is
// compared with the address too, and fails there as well.
test('a token without a name or symbol is found by its address alone', () => {
  expect(filterPattern('undefined', { address: token.address })).toBe(false);
  expect(filterPattern('0xabcdef12', { address: token.address })).toBe(true);
});
