/*
 * Checks how addresses, hashes and item ids are shortened for display, and which addresses count
 * as valid on a given chain.
 */
import { formatAddress, formatTxHash, isValidAddress, truncateAddress } from './formatAddress';

const CHECKSUMMED = '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266';
const DIGITS = CHECKSUMMED.slice(2).toLowerCase();

// Lower-case input comes out with checksum capitals, as it is converted before it is cut. The
// counts include "0x": a `numberStart` of 8 leaves six digits after it.
test.each([
  ['in lower case', `0x${DIGITS}`, undefined, '0xf39F•••b92266'],
  ['with the prefix "kestrel:"', `kestrel:${DIGITS}`, undefined, '0xf39F•••b92266'],
  ['with other lengths', CHECKSUMMED, { numberStart: 8, numberEnd: 8 }, '0xf39Fd6•••fFb92266'],
  ['that is a name', 'ada.kestrel', undefined, 'ada.kestrel'],
  ['that is missing', undefined, undefined, ''],
])('formats an address %s', (_what, address, options, text) => {
  expect(formatAddress(address, options)).toBe(text);
});

test('shortens hashes and item ids', () => {
  const hash = `0x${'ab'.repeat(32)}`;
  expect(formatTxHash(hash)).toBe('0xabab···abab');
  expect(formatTxHash(hash, { start: 8, end: 8, boldDot: true })).toBe('0xababab•••abababab');
  expect(truncateAddress(CHECKSUMMED)).toBe('0xf39F···2266');
  // An item id has no "0x", so the prefix is emptied, or the default would put one in front.
  expect(truncateAddress('1234567890123', 8, 4, '')).toBe('12345678···0123');
});

// Capitals alone carry no checksum and pass. Changing one letter leaves mixed case, so the
// checksum is verified and fails.
test.each([
  ['the prefix "kestrel:" on Kestrel', `kestrel:${DIGITS}`, 2020, true],
  ['the prefix "kestrel:" on another chain', `kestrel:${DIGITS}`, 1, false],
  ['no "0x"', DIGITS, 1, true],
  ['only capitals', `0x${DIGITS.toUpperCase()}`, 1, true],
  ['one letter in the wrong case', CHECKSUMMED.replace('F', 'f'), 1, false],
  ['a digit too few', CHECKSUMMED.slice(0, -1), 1, false],
  ['only zeros', NativeTokenAddress, 1, false],
  ['only zeros after "kestrel:"', `kestrel:${'0'.repeat(40)}`, 2020, false],
])('validates an address with %s', (_what, address, chainId, isValid) => {
  expect(isValidAddress(address, chainId)).toBe(isValid);
});
