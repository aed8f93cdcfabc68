/*
 * Checks which message or button a field shows after or below its text. Each row gives the props
 * and the full list of what may be seen, so that anything extra fails too.
 */
import { render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Text } from 'react-native';
import { DefaultTextInput } from './DefaultTextInput';

const texts = { errorText: 'Too short', validText: 'Long enough' };
const onClear = () => undefined;

// The first row passes both texts but no `isValid`, which alone decides whether one is shown.
test.each<[string, ComponentProps<typeof DefaultTextInput>, string[]]>([
  ['neither text while it is not validated', texts, []],
  ['why it is not valid', { ...texts, isValid: false }, ['Too short']],
  ['that it is valid', { ...texts, isValid: true }, ['Long enough']],
  ['a clear button while it holds a text', { onClear, value: 'dai' }, ['Clear text']],
  ['no clear button while it is empty', { onClear, value: '' }, []],
  [
    'a custom suffix in place of the clear button',
    { onClear, value: 'dai', suffixComponent: <Text>Paste</Text> },
    ['Paste'],
  ],
])('a field shows %s', async (_what, props, shown) => {
  await render(<DefaultTextInput {...props} />);
  const known = ['Too short', 'Long enough', 'Clear text', 'Paste'];
  // The clear button has no text of its own, so it is found by its label.
  const found = known.filter(text => screen.queryByText(text) ?? screen.queryByLabelText(text));
  expect(found).toEqual(shown);
});
