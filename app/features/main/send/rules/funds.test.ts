/*
 * Checks `findFundsProblem` and `getMaximum` with tables of balances, fees and amounts. The last
 * table joins the two: the maximum of a token must convert back to its exact raw balance, and must
 * then pass the funds check.
 */
import { toRawAmount } from 'app/amounts/toRawAmount';
import { findFundsProblem, getMaximum } from './funds';

/**
 * One coin of 18 decimals, in wei.
 */
const ONE_COIN = '1000000000000000000';
/** 0.000021 of a coin. */
const FEE = '21000000000000';
/**
 * The highest value of a uint256. It has 78 digits, far more than a JavaScript number holds
 * exactly, so any rounding on the way would show.
 */
const LARGEST = (2n ** 256n - 1n).toString();

const coin = (rawBalance?: string) => ({ decimals: 18, isNative: true, rawBalance });
const token = (decimals: number, rawBalance?: string) => ({
  decimals,
  isNative: false,
  rawBalance,
});

// Each row has a title, the amount, the asset, the balance of native coins and the expected
// result. Several rows fix the order of the checks. One wei out of one wei passes the balance
// check, but the fee of 21000000000000 wei is more than 1, so the fee is reported.
test.each([
  ['the balance less the fee', '0.999979', coin(ONE_COIN), ONE_COIN, undefined],
  [
    'one wei more than the balance less the fee',
    '0.999979000000000001',
    coin(ONE_COIN),
    ONE_COIN,
    'insufficientBalance',
  ],
  ['more than the balance', '1.1', coin(ONE_COIN), ONE_COIN, 'insufficientBalance'],
  ['a whole balance of one wei', '0.000000000000000001', coin('1'), '1', 'insufficientGasFee'],
  ['all of a token', '2.5', token(6, '2500000'), ONE_COIN, undefined],
  [
    'a token without native coins for the fee',
    '1',
    token(6, '2500000'),
    undefined,
    'insufficientGasFee',
  ],
  [
    'more than the balance of a token, without native coins',
    '3',
    token(6, '2500000'),
    '0',
    'insufficientBalance',
  ],
  ['too many decimals, which are reported first', '9.0000001', token(6, '2500000'), '0', 'invalid'],
  ['extra zeros at the end', '1.0000000', token(6, '2500000'), ONE_COIN, undefined],
  ['more copies of an NFT than the balance', '4', token(0, '3'), ONE_COIN, 'insufficientBalance'],
  ['half an NFT', '1.5', token(0, '3'), ONE_COIN, 'invalid'],
  ['an amount of an unknown balance', '5', coin(), ONE_COIN, undefined],
])('checks the funds for %s', (_what, amount, asset, coinBalance, problem) => {
  expect(findFundsProblem(amount, { asset, coinBalance, fee: FEE })).toBe(problem);
});

// The first row is 1 less the fee of 0.000021 less the reserve of 0.000001, so 0.999978.
test.each([
  ['a native coin is the balance less the fee and a reserve', coin(ONE_COIN), FEE, '0.999978'],
  ['a balance below the fee is 0', coin('1'), FEE, '0'],
  ['a native coin with an unknown fee is unknown', coin(ONE_COIN), undefined, undefined],
  ['a token with an unknown balance is unknown', token(6), FEE, undefined],
])('the maximum of %s', (_what, asset, fee, maximum) => {
  expect(getMaximum({ asset, fee })).toBe(maximum);
});

// With 77 decimals, a raw balance of 1 becomes a 1 after 76 zeros behind the point. It must be
// written out without an exponent and without losing digits.
test.each([
  [0, LARGEST],
  [6, '2500001'],
  [18, '98000123456789012345678'],
  [77, '1'],
  [77, LARGEST],
])('the maximum of a token with %i decimals is its whole balance', (decimals, rawBalance) => {
  const asset = token(decimals, rawBalance);
  // The fee may be unknown here, because the fee of a token payment isn't taken from the token
  // itself.
  const maximum = getMaximum({ asset, fee: undefined }) ?? '';
  expect(toRawAmount(maximum, decimals)).toBe(rawBalance);
  expect(findFundsProblem(maximum, { asset, coinBalance: ONE_COIN, fee: FEE })).toBeUndefined();
});
