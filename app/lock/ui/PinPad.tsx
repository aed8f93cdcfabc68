import { Text, View } from 'app/design-system';
import { DecimalPad } from 'app/design-system/keypad/DecimalPad';
import { PASSCODE_LENGTH, PasscodeInput } from 'app/design-system/keypad/PasscodeInput';
import appLabels from 'app/design-system/labels/appLabels';
import { useRef, useState } from 'react';

const texts = appLabels.unlock;

type PinPadProps = {
  /** Rejects a wrong PIN. */
  check: (pin: string) => Promise<void>;
};

/** Asks for the PIN, and has it checked with its last digit. Fills the screen below what stands above it. */
export function PinPad({ check }: PinPadProps) {
  const [pin, setPin] = useState('');
  const [isWrong, setWrong] = useState(false);
  const isChecking = useRef(false);

  const enter = async (digits: string) => {
    if (isChecking.current || digits.length > PASSCODE_LENGTH) return;
    setPin(digits);
    setWrong(false);
    if (digits.length < PASSCODE_LENGTH) return;
    isChecking.current = true;
    try {
      await check(digits);
    } catch {
      setWrong(true);
      setPin('');
    } finally {
      isChecking.current = false;
    }
  };

  return (
    <View flex={1} mb="16">
      <View flex={1} justifyContent="center" pt="48">
        <Text variant="h3" role="heading" textAlign="center">
          {texts.title}
        </Text>
        <Text variant="body-m" color="text-subdued" textAlign="center" mt="S" mb="40">
          {texts.description}
        </Text>
        <PasscodeInput value={pin} error={isWrong ? texts.error : undefined} />
      </View>
      <DecimalPad autoFocus forPincode hideDecimal value={pin} onSetValue={enter} />
    </View>
  );
}
