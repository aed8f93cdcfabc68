/*
 * Pins down how `formatSignificant` writes amounts and prices, and which input it refuses. Each
 * row of the large table gives a reason, a value, the options and the exact text, so a change to
 * rounding, bounds, abbreviation or currency signs shows up as a named row. Two shared option sets
 * stand for the usual amount and the usual price, and rows override single fields by spreading
 * them.
 */
import type { NumberOptions } from './formatSignificant';
import { formatSignificant } from './formatSignificant';

/**
 * Has an explicit `minimum`, so 0.00009 becomes "<0.0001" although four decimals would round it to
 * 0.0001.
 */
const amount = { minimum: 0.0001, abbreviate: 1e9, maximumFractionDigits: 4 };
/**
 * Has no `minimum`: the bound comes from the number of decimals. 0.004 rounds to zero at two
 * decimals, so the text is "<$0.01".
 */
const price = { currency: 'usd', abbreviate: 1e9, maximumFractionDigits: 2 };

// Some rows depend on an order of steps. 999999999999 is rounded to seven significant digits
// before its unit is chosen, which gives "1T" and not "1,000B". The tiny price 0.0000123456789 has
// four leading zeros and gets four more digits, so it is rounded to eight decimals. The cap of 255
// decimals keeps the rows with nine million digits from building huge strings.
test.each<[why: string, value: unknown, options: NumberOptions, text: string]>([
  [
    'an integer that no floating-point number can hold',
    '123456789012345678901',
    {},
    '123,456,789,012,345,678,901',
  ],
  ['all digits if there is no limit', '0.000000000000000001', {}, '0.000000000000000001'],
  ['a BigInt', 12n, {}, '12'],
  ['a value in exponential notation', '1.5e-3', {}, '0.0015'],
  ['a rounded amount', 0.12345, amount, '0.1235'],
  ['a price without trailing zeros', '1.50', price, '$1.5'],
  [
    'a price with trailing zeros, if requested',
    1.5,
    { ...price, removeTrailingZeros: false },
    '$1.50',
  ],
  [
    'at least the minimum of decimals',
    1,
    { minimumFractionDigits: 2, maximumFractionDigits: 6 },
    '1.00',
  ],
  ['zero', '0', amount, '0'],
  ['negative zero', '-0.0', price, '$0'],
  ['an amount below the minimum', '0.00009', amount, '<0.0001'],
  ['the minimum itself', 0.0001, amount, '0.0001'],
  ['a tiny negative amount', '-0.00001', amount, '>-0.0001'],
  ['a price too small for two decimals', 0.004, price, '<$0.01'],
  [
    'an amount below the minimum in full',
    '0.000012345678901',
    { ...amount, nonExponential: true },
    '0.000012345678901',
  ],
  [
    'a tiny price with four significant digits',
    '0.0000123456789',
    { ...price, nonExponential: true },
    '$0.00001235',
  ],
  ['an amount just below a billion in full', 999999999, amount, '999,999,999'],
  ['an abbreviated amount above a billion', '1500000000', amount, '1.5B'],
  ['an amount that is rounded up to a trillion', 999999999999, amount, '1T'],
  ['a huge amount', '1234567890123456789', amount, '1.23e+18'],
  ['a huge amount in full', '1e15', { ...amount, nonExponential: true }, '1,000,000,000,000,000'],
  ['less than any token can hold', '1e-9000000', {}, `<0.${'0'.repeat(254)}1`],
  ['more than any token can hold', '1e9000000', { nonExponential: true }, '1e+9000000'],
  ['at most 255 decimals', '1.5', { minimumFractionDigits: 9_000_000 }, `1.5${'0'.repeat(254)}`],
  ['a negative price', -1234.5, price, '-$1,234.5'],
  ['a currency symbol after the number', 1234.5, { currency: 'vnd' }, '1,235\u00a0₫'],
  [
    'a price in a currency without decimals',
    1.5,
    { currency: 'jpy', minimumFractionDigits: 2 },
    '¥2',
  ],
  [
    'a price below 1 in a currency without decimals',
    0.1234,
    { ...price, currency: 'krw' },
    '₩0.12',
  ],
  [
    'an abbreviated price in a currency without decimals',
    1.5e9,
    { ...price, currency: 'vnd' },
    '1.5B\u00a0₫',
  ],
  ['a currency without a symbol', 5, { currency: 'aud' }, 'AUD\u00a05'],
  [
    'a small fee with more digits',
    '0.0000210001',
    { maximumFractionDigits: 4, interpolateFractionDigits: true },
    '0.000021',
  ],
  [
    'a price above 1 with two decimals',
    1.23456,
    { currency: 'usd', interpolateFractionDigits: true },
    '$1.23',
  ],
])('writes %s', (_why, value, options, text) => {
  expect(formatSignificant(value, options)).toBe(text);
});

// Text that can't be read becomes NaN in `safeNumber`, while infinity stays infinite; the same
// finite check rejects both. "1,000" is refused too, so text that is already grouped can't be
// formatted again.
test.each([undefined, null, '', 'abc', '1,000', Number.NaN, Number.POSITIVE_INFINITY, {}])(
  'throws a RangeError for %p',
  value => {
    expect(() => formatSignificant(value)).toThrow(RangeError);
  },
);
