import { getChartRange } from './chartRange';

test.each([
  ['a coin that is held at one dollar', [0.998, 1.001, 1], [0.8, 1.02]],
  ['one that has lost its hold', [1, 0.79], [0.79, 1]],
  ['one that rises above the fixed range', [0.9, 1.03], [0.9, 1.03]],
  ['a price near one dollar that never reaches it', [0.9, 0.99], [0.9, 0.99]],
  ['a worthless token', [0, 0], [0, 0]],
])('%s has a range that holds all its prices', (_what, values, range) => {
  expect(getChartRange(values)).toEqual(range);
});
