/*
 * Checks `editAtSelection` on '1234', with and without a currency sign before it.
 */
import { editAtSelection } from './editAtSelection';

// Deleting at caret 2 cuts from 1 to 2. At caret 1 behind a sign, the cut is empty and the caret
// stays at 1.
test.each([
  ['a digit replaces what is selected', '9', { start: 1, end: 3 }, 0, '194', 2],
  ['positions count the currency sign', '9', { start: 2, end: 4 }, 1, '194', 3],
  ['a digit goes in at the caret', '9', { start: 2, end: 2 }, 0, '12934', 3],
  ['deleting removes what is selected', '←', { start: 1, end: 3 }, 0, '14', 1],
  ['deleting removes the digit before the caret', '←', { start: 2, end: 2 }, 0, '134', 1],
  ['nothing is before the currency sign', '←', { start: 1, end: 1 }, 1, '1234', 1],
])('%s', (_rule, key, selection, prefixLength, value, caret) => {
  expect(editAtSelection('1234', key, selection, prefixLength)).toEqual({ value, caret });
});
