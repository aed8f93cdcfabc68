import type { NumberOptions } from './formatSignificant';
import { formatSignificant } from './formatSignificant';

const amount = { minimum: 0.0001, abbreviate: 1e9, maximumFractionDigits: 4 };
const price = { currency: 'usd', abbreviate: 1e9, maximumFractionDigits: 2 };

test.each<[why: string, value: unknown, options: NumberOptions, text: string]>([
  [
    'an integer text beyond floating numbers',
    '123456789012345678901',
    {},
    '123,456,789,012,345,678,901',
  ],
  ['all digits without a limit', '0.000000000000000001', {}, '0.000000000000000001'],
  ['a big integer', 12n, {}, '12'],
  ['an exponent in the value', '1.5e-3', {}, '0.0015'],
  ['rounding', 0.12345, amount, '0.1235'],
  ['no zeros at the end', '1.50', price, '$1.5'],
  ['zeros at the end when asked for', 1.5, { ...price, removeTrailingZeros: false }, '$1.50'],
  ['at least the fewest digits', 1, { minimumFractionDigits: 2, maximumFractionDigits: 6 }, '1.00'],
  ['zero', '0', amount, '0'],
  ['zero with a sign', '-0.0', price, '$0'],
  ['below the minimum', '0.00009', amount, '<0.0001'],
  ['the minimum itself', 0.0001, amount, '0.0001'],
  ['just above zero from below', '-0.00001', amount, '>-0.0001'],
  ['too small for its digits', 0.004, price, '<$0.01'],
  [
    'below the minimum in full',
    '0.000012345678901',
    { ...amount, nonExponential: true },
    '0.000012345678901',
  ],
  [
    'a converted value in full',
    '0.0000123456789',
    { ...price, nonExponential: true },
    '$0.00001235',
  ],
  ['the largest in full', 999999999, amount, '999,999,999'],
  ['from a billion on', '1500000000', amount, '1.5B'],
  ['rounded into the next unit', 999999999999, amount, '1T'],
  ['a huge amount', '1234567890123456789', amount, '1.23e+18'],
  ['a huge amount in full', '1e15', { ...amount, nonExponential: true }, '1,000,000,000,000,000'],
  ['less than any token can hold', '1e-9000000', {}, `<0.${'0'.repeat(254)}1`],
  ['more than any token can hold', '1e9000000', { nonExponential: true }, '1e+9000000'],
  [
    'no more zeros than a token has digits',
    '1.5',
    { minimumFractionDigits: 9_000_000 },
    `1.5${'0'.repeat(254)}`,
  ],
  ['a loss', -1234.5, price, '-$1,234.5'],
  ['a sign at the end', 1234.5, { currency: 'vnd' }, '1,235\u00a0₫'],
  ['no hundredths where none are in use', 1.5, { currency: 'jpy', minimumFractionDigits: 2 }, '¥2'],
  ['a price below the smallest coin', 0.1234, { ...price, currency: 'krw' }, '₩0.12'],
  ['a shortened sum with its fraction', 1.5e9, { ...price, currency: 'vnd' }, '1.5B\u00a0₫'],
  ['a currency without a sign', 5, { currency: 'aud' }, 'AUD\u00a05'],
  [
    'a small fee with more digits',
    '0.0000210001',
    { maximumFractionDigits: 4, interpolateFractionDigits: true },
    '0.000021',
  ],
  [
    'a price above 1 with more digits',
    1.23456,
    { currency: 'usd', interpolateFractionDigits: true },
    '$1.23',
  ],
])('writes %s', (_why, value, options, text) => {
  expect(formatSignificant(value, options)).toBe(text);
});

test.each([undefined, null, '', 'abc', '1,000', Number.NaN, Number.POSITIVE_INFINITY, {}])(
  'throws a RangeError for %p',
  value => {
    expect(() => formatSignificant(value)).toThrow(RangeError);
  },
);
