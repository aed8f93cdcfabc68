import { Text, View } from 'app/design-system';
import { DecimalPad } from 'app/design-system/keypad/DecimalPad';
import { PasscodeInput } from 'app/design-system/keypad/PasscodeInput';
import type { useNewPin } from './useNewPin';

interface Texts {
  title: string;
  description: string;
}

interface NewPinPadProps {
  entry: ReturnType<typeof useNewPin>;
  /** For the first time that the PIN is typed, and for the second. */
  texts: readonly [Texts, Texts];
  /** Says that the second PIN isn't the first. */
  error: string;
}

/** Where a new PIN is typed. Fills the screen below what stands above it. */
export function NewPinPad({ entry, texts, error }: NewPinPadProps) {
  const { pin, isConfirming, isMatching, enter } = entry;
  const { title, description } = texts[isConfirming ? 1 : 0];
  return (
    <>
      <View flex={1} justifyContent="center">
        <Text variant="h3" role="heading" textAlign="center">
          {title}
        </Text>
        <Text variant="body-m" color="text-subdued" textAlign="center" mt="S" mb="40">
          {description}
        </Text>
        <PasscodeInput value={pin} error={isMatching ? undefined : error} />
      </View>
      <View mb="16">
        <DecimalPad
          // A new one takes the keyboard back from the back button, which may go away when pressed.
          key={isConfirming ? 'second' : 'first'}
          autoFocus
          forPincode
          hideDecimal
          value={pin}
          onSetValue={enter}
        />
      </View>
    </>
  );
}
