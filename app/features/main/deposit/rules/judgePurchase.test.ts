/*
 * Pins, row by row, which message a purchase amount gets for its limits and precision, or that it
 * gets none.
 */
import { judgePurchase } from './judgePurchase';

const to = (minPurchaseAmount: number, maxPurchaseAmount: number) => ({
  minPurchaseAmount,
  maxPurchaseAmount,
});

test.each([
  ['the least', '30', 2, to(30, 2_000), undefined],
  ['less', '29.99', 2, to(30, 2_000), 'Invalid amount'],
  ['more than the most', '2000.01', 2, to(30, 2_000), 'Invalid amount'],
  ['much without an upper bound', '99999', 2, to(30, -1), undefined],
  ['too much without a lower bound', '2001', 2, to(-1, 2_000), 'Invalid amount'],
  ['anything without bounds', '0', 2, to(-1, -1), undefined],
  ['too much where the least is nothing', '2001', 2, to(0, 2_000), undefined],
  ['what is not for sale', '1', 2, to(30, 0), undefined],
  ['what has no limits yet', '1', 2, undefined, undefined],
  ['a digit too many', '10.555', 2, to(30, -1), 'Only allow up to 2 digit(s) in decimal'],
  ['a decimal of whole money', '10.5', 0, undefined, 'No decimal digit is allowed'],
])('returns the right message, or none, for %s', (_what, amount, precision, limits, error) => {
  const fiat = { code: 'usd', name: 'US Dollar', icon: '', precision: 2 };
  const entry = { fiat, precision, supportedProvider: ['ramp'] };
  expect(judgePurchase(amount, entry, limits)).toBe(error);
});
