import { isStray, readNumber } from './readNumber';

test.each([
  [
    'digits of each script',
    '٣٫٥ ۳٫۵ ३.५ ৩.৫ ੩.੫ ૩.૫ ୩.୫ ௩.௫ ౩.౫ ೩.೫ ൩.൫ ๓.๕ ໓.໕ ၃.၅ ៣.៥ ３．５',
    '3.5',
  ],
  ['Arabic thousands separators', '١٬٢٣٤٬٥٦٧٫٥', '1234567.5'],
  ['a thousands separator and a decimal point', '1,234.5', '1234.5'],
  ['thousands separators and a decimal comma', '1.234.567,5', '1234567.5'],
  ['thousands separators alone', '1,234,567 1.234.567', '1234567'],
  ['Indian digit grouping', '12,34,567 12,34,567.0', '1234567 1234567.0'],
  ['Indian digit grouping in Hindi', '१,२३,४५६.७८', '123456.78'],
  ['a comma that may separate decimals or thousands', '1,234 0,123', '1.234 0.123'],
  ['separators that form no valid groups', '0,123.4 1,23.4 12,345,67', '0.123.4 1.23.4 12.345.67'],
  ['full-width characters', '１，２３４．５', '1234.5'],
  ['an ideographic full stop', '3。5', '3.5'],
  ['characters that look like a point or a comma', '1·5 1․5 1﹒5 1｡5 1‚5 1﹐5', '1.5'],
  ['an Arabic comma', '۱،۲۳۴٫۵', '1234.5'],
  ['a number between right-to-left and left-to-right marks', '\u200f١٢\u200e', '12'],
  ['exponents, signs and hexadecimal numbers, unchanged', '1e18 -1 0x10', '1e18 -1 0x10'],
])('reads %s', (_what, texts, numbers) => {
  const read = new Set(texts.split(' ').map(text => readNumber(text)));
  expect([...read].join(' ')).toBe(numbers);
});

test.each([
  ['1.234567', '1.234.567', true],
  ['1.2345', '1.234,5', true],
  ['3.5237963', '3.523٫963', true],
  ['3.', '3.٥', false],
  ['1234567', '1.234567', false],
  ['1234', '12a34', true],
  ['1234', '$5', false],
])("changing %p to %p adds a character that doesn't belong there: %p", (before, typed, hasNone) => {
  expect(isStray(before, typed)).toBe(hasNone);
});
