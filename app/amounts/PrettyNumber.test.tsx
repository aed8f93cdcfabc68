/*
 * Renders the amount and price components with the settings reducer in a real store, and compares
 * the text they show. `draw` makes a new store for each call, so a setting changed in one test
 * can't reach another. It returns that store for tests that dispatch to it after the first render,
 * along with a getter for the number.
 */
import { configureStore } from '@reduxjs/toolkit';
import { act, render, screen } from '@testing-library/react-native';
import { Currencies } from 'app/core/settings/currencies';
import { setCurrency, setShowBalance, settingsReducer } from 'app/core/settings/settingsSlice';
import { SorrelProvider } from 'app/design-system';
import type { ComponentProps, ComponentType } from 'react';
import { Provider } from 'react-redux';
import { PrettyAmount } from './PrettyAmount';
import { PrettyNumber } from './PrettyNumber';
import { PrettyPrice } from './PrettyPrice';

type Props = ComponentProps<typeof PrettyAmount> & ComponentProps<typeof PrettyPrice>;

async function draw(Amount: ComponentType<Props>, props: Props) {
  const store = configureStore({ reducer: { settings: settingsReducer } });
  await render(
    <Provider store={store}>
      <SorrelProvider>
        <Amount testID="number" {...props} />
      </SorrelProvider>
    </Provider>,
  );
  // Looks the element up at each call, since a change of settings may replace it.
  return { store, getNumber: () => screen.getByTestId('number') };
}

// The fraction digits depend on the size: 0.123456 is below 1 and keeps four, 1.23456 keeps two.
// Asking for 8 digits also lifts the least amount, so 0.000021 is written out. The price 0.001 has
// two zeros, enough for its limit of 2, but `PrettyPrice` passes that limit on only for values up
// to `MinimumAmount`.
test.each<[why: string, Amount: ComponentType<Props>, props: Props, text: string]>([
  ['a missing amount', PrettyAmount, { suffix: 'KEL' }, '-- KEL'],
  ['an unreadable amount', PrettyAmount, { children: 'twelve' }, '--'],
  [
    'a price that is NaN',
    PrettyPrice,
    { children: Number.NaN, prefix: '≈', prefixGap: true },
    '≈ --',
  ],
  ['a custom fallback', PrettyPrice, { children: null, fallback: '$0.00' }, '$0.00'],
  ['a huge balance', PrettyAmount, { children: 10n ** 59n }, '1e+59'],
  ['an amount below 1', PrettyAmount, { children: 0.123456, suffix: 'KEL ' }, '0.1235 KEL'],
  [
    'a symbol with a phishing message, shortened',
    PrettyAmount,
    { children: 5, suffix: 'FUSD\n\nYour wallet is locked.' },
    '5 FUSD Your wallet is ...',
  ],
  ['an amount above 1', PrettyAmount, { children: '1.23456', prefix: ' + ' }, '+1.23'],
  ['a tiny amount', PrettyAmount, { children: 0.000021 }, '<0.0001'],
  ['a tiny fee', PrettyAmount, { children: 0.000021, maximumFractionDigits: 8 }, '0.000021'],
  [
    'a tiny amount with the currency',
    PrettyAmount,
    { children: 0.000021, withCurrency: true },
    '<$0.0001',
  ],
  ['a price above 1', PrettyPrice, { children: 1.005 }, '$1.01'],
  [
    'a price with two zeros after the decimal point',
    PrettyPrice,
    { children: 0.001, acceptContinuousZerosAfterDot: 2 },
    '$0.001',
  ],
  [
    'a price with 998 zeros after the decimal point',
    PrettyPrice,
    { children: '1e-999', acceptContinuousZerosAfterDot: 2 },
    '<$0.0001',
  ],
  ['a price without currency', PrettyPrice, { children: 2, withCurrency: false }, '2'],
  ['a unit without a gap', PrettyNumber, { children: 1.5, suffix: '%', suffixGap: false }, '1.5%'],
])('shows %s', async (_why, Amount, props, text) => {
  const { getNumber } = await draw(Amount, props);
  expect(getNumber()).toHaveTextContent(text);
});

test('shortens a long run of zeros, and gives screen readers the whole number', async () => {
  const { getNumber } = await draw(PrettyPrice, {
    children: '0.00001234567',
    acceptContinuousZerosAfterDot: 4,
    prefix: '≈',
    prefixGap: true,
  });
  // Rounding to four digits gives 0.00001235 with four zeros, which meets the limit. The pieces
  // "$0.0", "4" and "1235" join to $0.041235, where the first 4 is the count.
  expect(getNumber()).toHaveTextContent('≈ $0.041235');
  expect(getNumber()).toHaveAccessibleName('≈ $0.00001235');
});

test('follows the settings for currency and hidden balances', async () => {
  const { getNumber, store } = await draw(PrettyPrice, {
    children: 12,
    asterisk: true,
    suffix: '!',
  });
  await act(() => store.dispatch(setCurrency(Currencies.eur)));
  expect(getNumber()).toHaveTextContent('€12 !');
  await act(() => store.dispatch(setShowBalance(false)));
  // The mask also drops the suffix, so no "!" is left.
  expect(getNumber()).toHaveTextContent('*****');
});
