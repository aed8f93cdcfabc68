/*
 * Checks the pure editing functions of the keypads: typing at the end of an amount or a PIN, and
 * editing at a caret or selection.
 */
import { appendToAmount, appendToPin, editAtSelection } from './editAmount';

/**
 * Feeds the keys in one at a time, each to the result of the one before, as presses would.
 */
const type = (append: typeof appendToAmount, start: string, keys: string) =>
  [...keys].reduce(append, start);

// For '007', each digit replaces a lone '0', which leaves '7'. The limit of 16 stops typing but
// doesn't shorten a longer value.
test.each([
  ['no zeros before a number', '', '007', '7'],
  ['a zero before the point', '', '0.5', '0.5'],
  ['one point', '', '0.5.2', '0.52'],
  ['a single point if nothing else is typed', '', '.', '.'],
  ['zeros after the point', '', '10.00', '10.00'],
  ['at most 16 characters', '123456789012345', '678', '1234567890123456'],
  [
    'more characters only if the screen has set them',
    '12345678901234567',
    '8',
    '12345678901234567',
  ],
])('an amount has %s', (_why, start, keys, amount) => {
  expect(type(appendToAmount, start, keys)).toBe(amount);
});

// `appendToAmount` would turn the same keys into '1'.
test('a PIN keeps its leading zeros', () => {
  expect(type(appendToPin, '', '001')).toBe('001');
});

// With a prefix of 1, the selection 2 to 4 becomes 1 to 3 in '1234'.
test.each([
  ['a digit replaces what is selected', '9', { start: 1, end: 3 }, 0, '194', 2],
  ['positions count the currency sign', '9', { start: 2, end: 4 }, 1, '194', 3],
  ['a digit goes in at the caret', '9', { start: 2, end: 2 }, 0, '12934', 3],
  ['deleting removes what is selected', '←', { start: 1, end: 3 }, 0, '14', 1],
  ['deleting removes the digit before the caret', '←', { start: 2, end: 2 }, 0, '134', 1],
  ['deleting doesn’t remove the currency sign', '←', { start: 1, end: 1 }, 1, '1234', 1],
])('%s', (_rule, key, selection, prefixLength, value, caret) => {
  expect(editAtSelection('1234', key, selection, prefixLength)).toEqual({ value, caret });
});
