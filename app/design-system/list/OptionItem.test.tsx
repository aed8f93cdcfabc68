/*
 * Checks who receives a press on an `OptionItem`: nobody, the row acting as a switch, or the
 * switch at its end. Each test draws a row through `draw`, which returns the mocks to inspect.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import type { ComponentProps } from 'react';
import { OptionItem } from './OptionItem';

async function draw(props: ComponentProps<typeof OptionItem>) {
  const onPress = jest.fn();
  const onSwitch = jest.fn();
  // The mock replaces `onSwitch` only where a test passes one. Adding it each time would turn the
  // disabled row of the first test into a switch.
  const given = { onPress, ...props, ...('onSwitch' in props && { onSwitch }) };
  await render(<OptionItem label="Auto Lock" testID="row" {...given} />, {
    wrapper: SorrelProvider,
  });
  return { onPress, onSwitch };
}

test('a disabled row ignores presses', async () => {
  const { onPress } = await draw({ disabled: true });
  await fireEvent.press(screen.getByText('Auto Lock'));
  expect(onPress).not.toHaveBeenCalled();
});

test('a disabled row with a switch handler is one large switch', async () => {
  const { onPress, onSwitch } = await draw({
    disabled: true,
    isSwitch: true,
    switchValue: true,
    onSwitch: Noop,
  });
  expect(screen.getByRole('switch', { name: 'Auto Lock' })).toBeChecked();
  await fireEvent.press(screen.getByText('Auto Lock'));
  // Exactly one call, without any argument.
  expect(onSwitch.mock.calls).toEqual([[]]);
  expect(onPress).not.toHaveBeenCalled();
});

test('a switch replaces the suffix and the caret, and passes its new state to the handler', async () => {
  const { onSwitch } = await draw({
    isSwitch: true,
    suffix: '2 minutes',
    caretRight: true,
    onSwitch: Noop,
  });
  expect(screen.queryByText('2 minutes')).toBeNull();
  await fireEvent.press(screen.getByRole('switch', { name: 'Auto Lock' }));
  // `switchValue` was left out and counts as off, so the press asks for `true`.
  expect(onSwitch).toHaveBeenCalledWith(true);
});
