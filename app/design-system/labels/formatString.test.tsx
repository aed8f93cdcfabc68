/*
 * Checks how `formatString` fills a label's placeholders, by position, by name and with React
 * elements, mostly on the app's real labels.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import appLabels, { commonLabel } from './appLabels';
import { formatString } from './formatString';

// Values go in literally: an inserted '{1}' isn't filled again, and '$&' isn't expanded as it
// would be in a replacement string of `String.replace`. A placeholder without a value stays
// visible.
test.each([
  ['a number', appLabels.validate.minCharactersLength, [8], 'Minimum length at least 8 characters'],
  ['a text without placeholders', commonLabel.exchanges, ['es'], 'Exchanges'],
  ['a plural ending', commonLabel.myAddress, ['es'], 'My Addresses'],
  ['an empty value', appLabels.times.unit.minute, [''], 'minute'],
  ['a value that looks like a placeholder', '{0} or {1}', ['{1}', '$&'], '{1} or $&'],
  ['only the values that are given', '{0} of {1}', ['2'], '2 of {1}'],
])('fills in %s', (_what, label, values, filled) => {
  expect(formatString(label, ...values)).toBe(filled);
});

test('fills named placeholders from a record', () => {
  const label = appLabels.backupWalletBTS.backupOnPlatform;
  expect(formatString(label, { platform: 'Google Drive' })).toBe('Backup on Google Drive');
});

// An element can't become part of a plain string, so the result is rendered inside a `Text`.
test('keeps links among the values in their place and pressable', async () => {
  const onPress = jest.fn();
  await render(
    <Text testID="terms">
      {formatString(appLabels.welcome.terms, <Text onPress={onPress}>Terms</Text>, 'Policy')}
    </Text>,
  );
  expect(screen.getByTestId('terms')).toHaveTextContent(
    'By continuing, you agree to Kestrel’s Terms and consent to its Policy',
  );
  // The press shows that the element kept its handler, which the text alone wouldn't prove.
  await fireEvent.press(screen.getByText('Terms'));
  expect(onPress).toHaveBeenCalledTimes(1);
});
