import { Text, View } from 'app/design-system';
import { DecimalPad } from 'app/design-system/keypad/DecimalPad';
import { PASSCODE_LENGTH, PasscodeInput } from 'app/design-system/keypad/PasscodeInput';
import type { ReactNode } from 'react';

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
export const PinEntry = ({ title, description, pin, error, onEnter, children }: PinEntryProps) => (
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
    <DecimalPad
      autoFocus
      forPincode
      hideDecimal
      value={pin}
      onSetValue={typed => {
        // Two fingers can type one digit too many at once. It counts as the next key.
        if (pin.length < PASSCODE_LENGTH && typed.length > PASSCODE_LENGTH) {
          onEnter(typed.slice(0, PASSCODE_LENGTH));
        }
        onEnter(typed);
      }}
    />
  </View>
);
