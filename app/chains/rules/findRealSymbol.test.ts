/*
 * Checks when a coin's symbol is contradicted by the one the wallet knows.
 */
import { findRealSymbol } from './findRealSymbol';

// " kel" is trimmed and capitalized before it is compared, so it counts as "KEL".
test.each([
  ['its own name', 2020, ' kel', undefined],
  ['the name of a token', 2020, 'MDW', 'KEL'],
  ['the old name of a renamed coin', 137, 'MATIC', undefined],
  ['its new one', 137, 'POL', undefined],
  ['that name elsewhere', 1, 'POL', 'ETH'],
  ['any name on a test network', 2021, 'TKEL', undefined],
  ['any name on a network that only its user knows', 31337, 'MINE', undefined],
])('a coin under %s', (_name, chainId, symbol, real) => {
  expect(findRealSymbol(chainId, symbol)).toBe(real);
});
