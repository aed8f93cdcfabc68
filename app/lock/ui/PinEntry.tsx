import { Text, View } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { DecimalPad } from 'app/design-system/keypad/DecimalPad';
import { PASSCODE_LENGTH, PasscodeInput } from 'app/design-system/keypad/PasscodeInput';
import { appState } from 'app/platform/appState';
import { type ReactNode, useEffect, useRef } from 'react';
import { useTypingPause } from './useTypingPause';

interface PinEntryProps {
  title: string;
  description: string;
  /** The digits that are typed so far. */
  pin: string;
  error?: string;
  onEnter: (pin: string) => void;
  /** Another way to unlock, such as a Face ID button, up to 44 high. It is shown between the dots and the error. */
  children?: ReactNode;
}

/** Six dots and the keys that fill them. It takes the rest of the screen's height. */
export function PinEntry({ title, description, pin, error, onEnter, children }: PinEntryProps) {
  const recordKey = useTypingPause();
  // Runs from each key until a pause. `undefined` after that.
  const untilPause = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Whether the digits follow a refused PIN without a pause. If somebody presses the 1 of 123456 twice, 112345 is
  // refused, and the 6 must not begin the next PIN.
  const isLeftOver = useRef(false);

  const drop = useLatestHandler(() => {
    // Six digits are being checked. Without digits, `onEnter` would only hide the error.
    if (pin.length > 0 && pin.length < PASSCODE_LENGTH) onEnter('');
  });
  useEffect(() => appState.subscribe(status => status !== 'active' && drop()), [drop]);

  const enter = (typed: string) => {
    const pauseMs = recordKey();
    if (error && untilPause.current) isLeftOver.current = true;
    clearTimeout(untilPause.current);
    untilPause.current = setTimeout(() => {
      if (isLeftOver.current) drop();
      isLeftOver.current = false;
      untilPause.current = undefined;
    }, pauseMs);
    // Two fingers can type one digit too many at once. It counts as the next key.
    if (pin.length < PASSCODE_LENGTH && typed.length > PASSCODE_LENGTH) {
      onEnter(typed.slice(0, PASSCODE_LENGTH));
    }
    onEnter(typed);
  };

  return (
    <View flex={1} mb="16">
      <View flex={1} justifyContent="center" pt="48">
        <Text variant="h3" role="heading" textAlign="center">
          {title}
        </Text>
        <Text variant="body-m" color="text-subdued" textAlign="center" mt="S" mb="40">
          {description}
        </Text>
        <View>
          <PasscodeInput value={pin} error={error} />
          <View position="absolute" top={16} alignSelf="center">
            {children}
          </View>
        </View>
      </View>
      <DecimalPad autoFocus forPincode hideDecimal value={pin} onSetValue={enter} />
    </View>
  );
}
