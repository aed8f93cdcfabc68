/*
 * Renders the percentage label for a fall, a rise, zero and NaN, comparing its text and the arrows
 * found by their labels, and checks the calculation of the change on its own.
 */
import { render, screen } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import { AssetPercentChange, percentChangeCalc } from './AssetPercentChange';

// NaN isn't equal to 0, so its arrow is still drawn, and without `stonk` it points down.
test.each([
  ['a fall', { value: -3.456 }, '3.46%', ['Down']],
  ['a large rise', { value: 1234.5, stonk: true, minimumFractionDigits: 2 }, '1,234.50%', ['Up']],
  ['no change', { value: 0, minimumFractionDigits: 2 }, '0.00%', []],
  ['an unknown change', { value: Number.NaN }, '0.00%', ['Down']],
])('shows %s', async (_what, props, text, arrows) => {
  await render(<AssetPercentChange {...props} />, { wrapper: SorrelProvider });
  expect(screen.getByTestId('assetpercentchange')).toHaveTextContent(text);
  const drawn = ['Up', 'Down'].filter(name => screen.queryByLabelText(name));
  expect(drawn).toEqual(arrows);
});

test.each([
  [110, 100, 10],
  [90, 100, -10],
  [90, undefined, null],
])('to %p from %p is a change of %p per cent', (to, from, change) => {
  expect(percentChangeCalc(to, from)).toBe(change);
});
