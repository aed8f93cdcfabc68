import { safeJsonParse, safeJsonStringify } from './safeJson';

test.each([
  ['a number that is too long', '{"id":1798063444897118123}', { id: 1798063444897118123n }],
  ['one in a text', '["{\\"id\\":1798063444897118123,"]', ['{"id":1798063444897118123,']],
  ['other numbers', '[9007199254740991,-1.5e300]', [9007199254740991, -1.5e300]],
  ['a written one', safeJsonStringify([2n ** 256n - 1n]), [2n ** 256n - 1n]],
  ['no JSON', '"'.repeat(100_001), '"'.repeat(100_001)],
  ['a long row of digits', `["${'1'.repeat(1_000_000)}"]`, ['1'.repeat(1_000_000)]],
])('reads %s', (_what, text, value) => {
  expect(safeJsonParse(text)).toEqual(value);
});
