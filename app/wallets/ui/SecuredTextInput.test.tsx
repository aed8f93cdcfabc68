/*
 * Types the same text into the field under three combinations of device and `isExact`, and
 * compares what `onChangeText` receives.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { device } from 'app/platform/device';
import { SecuredTextInput } from './SecuredTextInput';

/**
 * Has each kind of character to be undone: curly quotes become straight, the long dash two
 * hyphens, the ellipsis three dots.
 */
const BENT = '‘it’s’ “my” dog—Rex…';

test.each([
  [
    'undoes smart punctuation in a new password on an iPhone',
    true,
    false,
    `'it's' "my" dog--Rex...`,
  ],
  ['keeps smart punctuation in an existing password', true, true, BENT],
  ['keeps smart punctuation in a new password on other devices', false, false, BENT],
])('%s', async (_what, isIOS, isExact, told) => {
  jest.replaceProperty(device, 'isIOS', isIOS);
  const change = jest.fn();
  await render(
    <SecuredTextInput value="" placeHolder="Password" isExact={isExact} onChangeText={change} />,
  );
  await fireEvent.changeText(screen.getByPlaceholderText('Password'), BENT);
  // Exactly one call with one argument.
  expect(change.mock.calls).toEqual([[told]]);
});
