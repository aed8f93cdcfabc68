import { useUnfocusedKeys } from 'app/platform/unfocusedKeys';
import { memo, useEffect, useRef } from 'react';
import type { HostInstance } from 'react-native';
import { useLatestHandler } from '../base/hooks';
import { View } from '../base/View';
import { appendToAmount, appendToPin, deleteLast } from './editAmount';
import { KEYS, KeyButton } from './KeyButton';
import { useKeyRollover } from './useKeyRollover';

type DecimalPadProps = {
  value?: string;
  onSetValue: (value: string) => void;
  /** Called when Return is pressed on a hardware keyboard. */
  onSubmit?: () => void;
  /** The number of decimals of the amount's currency. 0 disables the point. */
  decimals?: number;
  /** Shows an empty space in place of the point. */
  hideDecimal?: boolean;
  forPincode?: boolean;
  /** Focuses the pad when it appears, so that a hardware keyboard types into it. */
  autoFocus?: boolean;
};

/** Keyboard keys whose names differ from the pad's labels. Many keyboards have a comma in place of the point. */
const KEY_NAMES: Record<string, string> = { Backspace: '←', ',': '.' };

/** A keypad for amounts and PINs. A key re-renders only when it is enabled or disabled. */
export const DecimalPad = memo(function DecimalPad({
  value = '',
  onSetValue,
  onSubmit,
  decimals,
  hideDecimal = false,
  forPincode = false,
  autoFocus = false,
}: DecimalPadProps) {
  const pad = useRef<HostInstance>(null);
  useEffect(() => {
    if (autoFocus) pad.current?.focus();
  }, [autoFocus]);

  const isDisabled = (key: string) => {
    if (key === '←') return value === '0' && !forPincode;
    return key === '.' && (hideDecimal || decimals === 0);
  };
  // Enters all keys in one call. The next call needs the new `value`, which arrives with the next rendering.
  const press = (keys: string[]) => {
    const append = forPincode ? appendToPin : appendToAmount;
    const next = keys
      .filter(key => !isDisabled(key))
      .reduce((typed, key) => (key === '←' ? deleteLast(typed) : append(typed, key)), value);
    if (next !== value) onSetValue(next);
  };
  const rollover = useKeyRollover(pad, press);
  const pressAlone = useLatestHandler((key: string) => {
    if (!rollover.isActive()) press([key]);
  });
  const clear = useLatestHandler(() => {
    if (!rollover.isActive()) onSetValue('');
  });

  const pressByKeyboard = (typed: string) =>
    press(KEYS.filter(key => key === (KEY_NAMES[typed] ?? typed)));
  // Passes on keys that are typed while the pad has no focus. It loses the focus when the user presses beside it, or
  // when a layer above it closes.
  useUnfocusedKeys(pad, autoFocus, useLatestHandler(pressByKeyboard));

  return (
    <View
      ref={pad}
      tabIndex={autoFocus ? -1 : undefined}
      flexDirection="row"
      flexWrap="wrap"
      style={WITHOUT_OUTLINE}
      {...(forPincode && rollover.touchHandlers)}
      onKeyDown={({ nativeEvent: { key }, target, currentTarget }) => {
        // If one of the pad's keys has the focus, Return presses that key instead.
        if (key === 'Enter' && target === currentTarget) onSubmit?.();
        else pressByKeyboard(key);
      }}
    >
      {KEYS.map(key => (
        <KeyButton
          key={key}
          label={key === '.' && hideDecimal ? '' : key}
          disabled={isDisabled(key)}
          onPress={pressAlone}
          onLongPress={clear}
        />
      ))}
    </View>
  );
});

const WITHOUT_OUTLINE = { outlineStyle: 'solid', outlineWidth: 0 } as const;
