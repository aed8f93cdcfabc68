import { fireEvent, render, screen } from '@testing-library/react-native';
import { device } from 'app/platform/device';
import { SecuredTextInput } from './SecuredTextInput';

const BENT = '‘it’s’ “my” dog—Rex…';

test.each([
  ['a new password is what the keys of an iPhone say', true, false, `'it's' "my" dog--Rex...`],
  ['a password that exists is what stands there', true, true, BENT],
  ['elsewhere somebody has meant those signs', false, false, BENT],
])('%s', async (_what, isIOS, isExact, told) => {
  jest.replaceProperty(device, 'isIOS', isIOS);
  const change = jest.fn();
  await render(
    <SecuredTextInput value="" placeHolder="Password" isExact={isExact} onChangeText={change} />,
  );
  await fireEvent.changeText(screen.getByPlaceholderText('Password'), BENT);
  expect(change.mock.calls).toEqual([[told]]);
});
