/*
 * Checks that `safeJsonParse` turns long integers into bigints without changing strings or
 * ordinary numbers. The last two rows are long inputs, which guard against a regular expression or
 * a number conversion whose time grows out of proportion.
 */
import { safeJsonParse, safeJsonStringify } from './safeJson';

test.each([
  [
    'a number too large for JavaScript as a bigint',
    '{"id":1798063444897118123}',
    { id: 1798063444897118123n },
  ],
  [
    'a large number inside a string as text',
    '["{\\"id\\":1798063444897118123,"]',
    ['{"id":1798063444897118123,'],
  ],
  ['other numbers as they are', '[9007199254740991,-1.5e300]', [9007199254740991, -1.5e300]],
  [
    'a bigint that safeJsonStringify wrote',
    safeJsonStringify([2n ** 256n - 1n]),
    [2n ** 256n - 1n],
  ],
  ['text that is not JSON as it is', '"'.repeat(100_001), '"'.repeat(100_001)],
  ['a string of a million digits', `["${'1'.repeat(1_000_000)}"]`, ['1'.repeat(1_000_000)]],
])('reads %s', (_what, text, value) => {
  expect(safeJsonParse(text)).toEqual(value);
});
