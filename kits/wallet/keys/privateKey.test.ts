/*
 * Tries both ways of checking a key on texts around the limits, so that `isValidPrivateKey` and
 * `toKeyPair` can't drift apart.
 */
import { isValidPrivateKey, toKeyPair } from './privateKey';

/**
 * The order ends in 1, so the cases below get the order minus one by writing 0 there.
 */
const ORDER = 'fffffffffffffffffffffffffffffffebaaedce6af48a03bbfd25e8cd0364141';

test.each([
  ['the largest valid key', `${ORDER.slice(0, -1)}0`, true],
  ['the largest valid key in capitals, with "0x"', `0x${ORDER.slice(0, -1).toUpperCase()}0`, true],
  ['the order of the curve', ORDER, false],
  ['zero', '0'.repeat(64), false],
  ['a key with a digit too few', ORDER.slice(1), false],
  ['a key with a letter that is not hexadecimal', `${ORDER.slice(1)}g`, false],
])('validates %s', async (_what, text, isKey) => {
  expect(isValidPrivateKey(text)).toBe(isKey);
  expect(
    await toKeyPair(text).then(
      () => true,
      () => false,
    ),
  ).toBe(isKey);
});
