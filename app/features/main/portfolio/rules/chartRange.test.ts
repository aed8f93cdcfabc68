/*
 * Checks when the fixed range applies: prices from 0.998 to 1.001 get 0.8 to 1.02, while a low of
 * 0.79 or a high of 1.03 gives the prices' own range.
 */
import { getChartRange } from './chartRange';

test.each([
  ['a stablecoin', [0.998, 1.001, 1], [0.8, 1.02]],
  ['a stablecoin that has lost its peg', [1, 0.79], [0.79, 1]],
  ['a stablecoin that rises above the fixed range', [0.9, 1.03], [0.9, 1.03]],
  ['a token that stays just below one dollar', [0.9, 0.99], [0.9, 0.99]],
  ['a worthless token', [0, 0], [0, 0]],
])('%s has a range that holds all its prices', (_what, values, range) => {
  expect(getChartRange(values)).toEqual(range);
});
