/*
 * Renders real buttons and checks them from outside: their size, their name for screen readers,
 * whether presses arrive, and how often a press calls an icon or label function again.
 */
import { render, screen, userEvent } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Button, type ButtonProps } from './Button';

const show = (props: ButtonProps) => render(<Button {...props} />);

// The text link ignores both its `size` and its `height` of 48. In the last row, the `width` in
// `containerProps` beats the icon button's 36, while the height stays 36.
test.each<[string, ButtonProps, object]>([
  ['a regular button', {}, { height: 52 }],
  ['an extra small button', { size: 'xsmall' }, { height: 28 }],
  ['a button with a custom height', { height: 48 }, { height: 48 }],
  [
    'a text link, whatever its size',
    { variant: 'plain-no-padding', size: 'regular', height: 48 },
    { height: 20 },
  ],
  ['an icon button', { $iconOnly: true }, { width: 44, height: 44 }],
  [
    'an icon button whose container is wider',
    { $iconOnly: { size: 36 }, containerProps: { width: 60 } },
    { width: 60, height: 36 },
  ],
])('%s has its size', async (_what, props, style) => {
  await show(props);
  expect(screen.getByRole('button')).toHaveStyle(style);
});

test('a loading button keeps its name and still takes presses', async () => {
  const onPress = jest.fn();
  await show({ loading: true, onPress, children: 'Send' });
  expect(screen.queryByText('Send')).toBeNull();
  // `loading` sets `aria-busy` but not `disabled`, so the press arrives. The name comes from the
  // accessibility label, as the text isn't rendered.
  await userEvent.press(screen.getByRole('button', { name: 'Send', busy: true }));
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('a disabled button takes no presses', async () => {
  const onPress = jest.fn();
  await show({ disabled: true, onPress, children: 'Send' });
  await userEvent.press(screen.getByRole('button', { disabled: true }));
  expect(onPress).not.toHaveBeenCalled();
});

test('a press re-renders an icon function, and nothing else of the button', async () => {
  const states: string[] = [];
  const labels = jest.fn(({ renderLabel }) => renderLabel('Next'));
  const prefixIcon: ButtonProps['prefixIcon'] = ({ state, color }) => {
    states.push(`${state} ${color}`);
    return <Text>+</Text>;
  };
  const { rerender } = await show({ variant: 'plain-no-padding', prefixIcon });
  await userEvent.press(screen.getByRole('button'));
  // One call at the first render, one at press in and one at press out.
  expect(states).toEqual([
    'default link-mono-default',
    'pressed link-mono-pressing',
    'default link-mono-default',
  ]);

  // The label function runs once for this new render. The press adds no call, because
  // `ButtonInner` is memoised and none of its properties change.
  await rerender(<Button>{labels}</Button>);
  await userEvent.press(screen.getByRole('button'));
  expect(labels).toHaveBeenCalledTimes(1);
});
