/*
 * Checks by tables of examples how amounts are shown, held back for fees and read from typed text.
 * The first tests build fractions, amounts and a price from two currencies that they share, and
 * compare the formatted text. The later ones go the other way, from text to a plain number or a
 * percentage. No test needs a chain.
 */
import { craftCurrency } from './Currency';
import { CurrencyAmount, maxAmountSpend, Price } from './CurrencyAmount';
import { Fraction } from './Fraction';
import { Percent } from './Percent';
import { formatPercent, sanitizeNumber } from './readNumbers';

// Digits count from the first one that isn't 0, and the last is rounded: 99.5 with two digits
// becomes 100. Digits dropped before the point turn into zeros.
test.each<[numerator: bigint, denominator: bigint, digits: number, text: string]>([
  [1n, 3n, 6, '0.333333'],
  [2n, 3n, 2, '0.67'],
  [999_999n, 1_000_000n, 3, '1'],
  [1_234_567n, 1n, 4, '1235000'],
  [995n, 10n, 2, '100'],
  [-1n, 1_000_000n, 6, '-0.000001'],
  [0n, 7n, 6, '0'],
])('%p / %p with %p digits is %p', (numerator, denominator, digits, text) => {
  expect(new Fraction(numerator, denominator).toSignificant(digits)).toBe(text);
});

// The 20 decimals come from a wrong token list: native coins always have 18.
const kel = craftCurrency(2020, '0x0000000000000000000000000000000000000000', 20, 'KEL');
const usd = craftCurrency(2020, '0x2020000000000000000000000000000000000001', 6, 'FUSD');

test('amounts and prices are formatted in whole tokens', () => {
  const paid = new CurrencyAmount(kel, 1_234_500_000_000_000_000n);
  const got = new CurrencyAmount(usd, 2_469_000);
  expect([paid.toExact(), got.toExact(), paid.toSignificant(2)]).toEqual([
    '1.2345',
    '2.469',
    '1.2',
  ]);
  // The units differ by 12 decimals, so the price must allow for that: 2.469 / 1.2345 = 2.
  expect(new Price(paid, got).toSignificant()).toBe('2');
});

test('keeps some of a native coin back for fees, but nothing of a token', () => {
  expect(maxAmountSpend(new CurrencyAmount(kel, 10n ** 18n))?.toExact()).toBe('0.99');
  // Without a gas price 0.01 coins are kept back, which is all there is here.
  expect(maxAmountSpend(new CurrencyAmount(kel, 10n ** 16n))).toBeUndefined();
  // If the gas price is known, the most that a swap may cost is kept back, or at least 0.0001 coins.
  const gwei = 10n ** 9n;
  // 0.08 coins are kept back, which is 400,000 gas at 200 gwei.
  expect(maxAmountSpend(new CurrencyAmount(kel, 10n ** 18n), 200n * gwei)?.toExact()).toBe('0.92');
  expect(maxAmountSpend(new CurrencyAmount(kel, 10n ** 16n), 1n)?.toExact()).toBe('0.0099');
  expect(maxAmountSpend(new CurrencyAmount(usd, 5))?.toExact()).toBe('0.000005');
});

test.each([
  ['1,5', '1.5'],
  ['12.', '12.'],
  [',', '0.'],
  ['1.5.', '1.5'],
  ['1.234,', '1.234'],
  ['1,234.5', '1234.5'],
  ['1.234,5', '1234.5'],
  ['1,234,567', '1234567'],
  ['007', '7'],
  ['$ 12.50 USD', '12.50'],
  ['1 234,50 €', '1234.50'],
  ['Rs. 1,23,456.78', '123456.78'],
  ['Rs.500', '500'],
  ['रु. ५००', '500'],
  ['1.234,50 kr.', '1234.50'],
  ['12 Fr.50', '12'],
  // An invisible character stands between the digit and the point.
  ['1\ufe0f.5', '1.5'],
  ['٣٫', '3.'],
  ['३.५', '3.5'],
  ['1e-7', '0.0000001'],
  ['2.5e3', '2500'],
  ['1,234.5E+2 KEL', '123450'],
  ['12.5e\u22121', '1.25'],
  ['1e18', `1${'0'.repeat(18)}`],
  ['1.5 e3', '1500'],
  ['1e80', ''],
  ['1e-99999999999', ''],
  ['5 USDT0', '5'],
  ['USDT0 5', '5'],
  ['5 1INCH', '5'],
  ['1INCH 5', '5'],
  ['5 E4C', '5'],
  ['1,234.56 USDC.e', '1234.56'],
  ["1'000.50", '1000.50'],
  ['1 000 000 KEL', '1000000'],
  ['0.002 KEL ($5.43)', '0.002'],
  ['0x2020000000000000000000000000000000000001', '0'],
  ['', ''],
])('reads %p as %p', (text, number) => {
  // An exponent moves the point: "1e-7" puts it at 1 - 7 = -6, hence six zeros before the 1.
  // "1e80" would need 81 digits, more than the 80 allowed, and gives an empty text.
  expect(sanitizeNumber(text)).toBe(number);
});

test("drops decimals that the token doesn't have", () => {
  expect([sanitizeNumber('1.23456', 2), sanitizeNumber('1.5', 0)]).toEqual(['1.23', '1']);
});

test.each([
  ['0.5', new Percent(50, 10_000)],
  ['12,25', new Percent(1225, 10_000)],
  ['1.', new Percent(1, 100)],
  ['half', undefined],
  ['-1', undefined],
])('parses %p as a percentage', (text, percent) => {
  const read = formatPercent(text);
  // Compares by value, as "0.5" is read as 5/1,000 and not 50/10,000. Unreadable text must give
  // `undefined`.
  expect(read && percent ? read.equalTo(percent) : read).toBe(percent && true);
});
