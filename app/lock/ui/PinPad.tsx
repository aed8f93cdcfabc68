import { Text, View } from 'app/design-system';
import { DecimalPad } from 'app/design-system/keypad/DecimalPad';
import { PasscodeInput } from 'app/design-system/keypad/PasscodeInput';
import appLabels from 'app/design-system/labels/appLabels';
import { usePinEntry } from './usePinEntry';

const texts = appLabels.unlock;

type PinPadProps = {
  /** Rejects a wrong PIN. */
  check: (pin: string) => Promise<void>;
};

/** Asks for the PIN. Fills the screen below whatever stands above it. */
export function PinPad({ check }: PinPadProps) {
  const { pin, isWrong, enter } = usePinEntry(check);
  return (
    <View flex={1} mb="16">
      <View flex={1} justifyContent="center" pt="48">
        <Text variant="h3" role="heading" textAlign="center">
          {texts.title}
        </Text>
        <Text variant="body-m" color="text-subdued" textAlign="center" mt="S">
          {texts.description}
        </Text>
        <PasscodeInput value={pin} containerStyle={{ marginTop: 40 }} />
        <Text
          role="alert"
          variant="body-m"
          color="text-critical"
          textAlign="center"
          mt="24"
          testID="pinError"
        >
          {isWrong ? texts.error : ' '}
        </Text>
      </View>
      <DecimalPad autoFocus forPincode hideDecimal value={pin} onSetValue={enter} />
    </View>
  );
}
