/*
 * Runs one table of amounts, precisions and limits through the check and compares the exact
 * message, where `undefined` means that the amount passes.
 */
import { findPurchaseError } from './findPurchaseError';

const to = (minPurchaseAmount: number, maxPurchaseAmount: number) => ({
  minPurchaseAmount,
  maxPurchaseAmount,
});

// A limit of -1 sets no bound. A maximum of 0 means not for sale, so 1 passes there although the
// minimum is 30.
test.each([
  ['the minimum', '30', 2, to(30, 2_000), undefined],
  ['less than the minimum', '29.99', 2, to(30, 2_000), 'Invalid amount'],
  ['more than the maximum', '2000.01', 2, to(30, 2_000), 'Invalid amount'],
  ['a large amount without a maximum', '99999', 2, to(30, -1), undefined],
  ['more than the maximum without a minimum', '2001', 2, to(-1, 2_000), 'Invalid amount'],
  ['any amount without limits', '0', 2, to(-1, -1), undefined],
  ['more than the maximum with a minimum of 0', '2001', 2, to(0, 2_000), undefined],
  ['a currency that is not for sale', '1', 2, to(30, 0), undefined],
  ['an amount before the limits are known', '1', 2, undefined, undefined],
  ['too many decimals', '10.555', 2, to(30, -1), 'Only allow up to 2 digit(s) in decimal'],
  ['a decimal in a currency without decimals', '10.5', 0, undefined, 'No decimal digit is allowed'],
])('returns the right message, or none, for %s', (_what, amount, precision, limits, error) => {
  const fiat = { code: 'usd', name: 'US Dollar', icon: '', precision: 2 };
  // The last row sets `precision` to 0 while `fiat` keeps 2: the entry's own value must decide.
  const entry = { fiat, precision, supportedProvider: ['ramp'] };
  expect(findPurchaseError(amount, entry, limits)).toBe(error);
});
