/*
 * Tables of values pin down what counts as a transaction request and as a transaction hash.
 */
import { ALICE } from '../../../sandbox/chains/worldMap.ts';
import { isTxHash, isTxRequest } from './TxRequest';

const digits = 'aB'.repeat(32);

// The mistyped recipient differs from ALICE only in the case of one letter, which breaks the
// checksum that mixed-case addresses carry.
test.each([
  ['call data alone', { data: '0x' }, true],
  ['an amount as a BigInt', { to: ALICE, value: 1n }, true],
  ['a sender alone', { from: ALICE }, false],
  ['a mistyped recipient', { to: ALICE.replace('F', 'f') }, false],
  ['an amount as a number, which may have been rounded', { to: ALICE, value: 1 }, false],
  ['an undefined amount', { to: ALICE, value: undefined }, false],
  ['call data that is not text', { to: ALICE, data: 5 }, false],
  ['null', null, false],
])('whether a value is a transaction request: %s', (_what, value, isOne) => {
  expect(isTxRequest(value)).toBe(isOne);
});

// Exactly 64 digits must follow "0x".
test.each([
  [`0x${digits}`, true],
  [digits, false],
  [`0x${digits}0`, false],
  [`0x${digits}\n`, false],
  [5, false],
])('%j is a hash: %s', (value, isOne) => {
  expect(isTxHash(value)).toBe(isOne);
});
