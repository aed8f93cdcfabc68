/*
 * Checks the plain number helpers with tables of inputs and expected texts, one test per row. The
 * rows mostly pin edge cases: text that isn't a number, zero as a number or as text, and
 * half-typed amounts.
 */
import {
  formatBalanceToExactValue,
  groupTyped,
  pluralize,
  withCurrencySymbol,
} from './formatNumbers';

test.each([
  [1, 'item', 'item'],
  ['1', 'item', 'item'],
  [0, 'item', 'items'],
  [-1, 'item', 'items'],
  ['some', 'item', 'item'],
  [2, 'box', 'boxes'],
  [2, 'city', 'cities'],
])('pluralizes %s %s', (count, word, text) => {
  expect(pluralize(count, word)).toBe(text);
});

test.each([
  ['1234567.12345678', '1,234,567.12345678'],
  ['1234.', '1,234.'],
  ['100000', '100,000'],
  ['999', '999'],
  ['.12345', '.12345'],
  ['', ''],
])('groups the typed %p', (typed, text) => {
  expect(groupTyped(typed)).toBe(text);
});

test('converts an amount into whole tokens', () => {
  expect(formatBalanceToExactValue('1250500000', 6)).toBe(1250.5);
  // The shift by 18 places is exact, but `toNumber` then keeps only what a double can hold, so
  // 123.456789012345678901 ends in ...568.
  expect(formatBalanceToExactValue('123456789012345678901', 18)).toBe(123.45678901234568);
  expect(formatBalanceToExactValue('none', 6)).toBeNaN();
});

test.each([
  ['a price', 1234.5, '$1,234.50'],
  ['a price with many digits', '0.12345678', '$0.123457'],
  ['zero as text', '0', '$0.00'],
  ['zero', 0, ''],
  ['undefined', undefined, ''],
  ['text that is not a number', 'much', 'usdmuch'],
])('writes %s in a currency', (_what, value, text) => {
  expect(withCurrencySymbol('usd', value)).toBe(text);
});
