import { Button, ReanimatedView, Text } from 'app/design-system';
import { DecimalPad } from 'app/design-system/keypad/DecimalPad';
import { PASSCODE_LENGTH, PasscodeInput } from 'app/design-system/keypad/PasscodeInput';
import { useShakeAnimation } from 'app/design-system/screen/useShakeAnimation';
import { useState } from 'react';
import { Example } from './Example';

export function KeypadSection() {
  const [pin, setPin] = useState('123');
  const [amount, setAmount] = useState('0');
  const { play, animatedStyle } = useShakeAnimation();
  return (
    <>
      <Example title="PIN">
        <ReanimatedView style={animatedStyle} mb="L">
          <PasscodeInput value={pin} error={pin.length === PASSCODE_LENGTH ? 'Wrong PIN' : ''} />
        </ReanimatedView>
        <DecimalPad
          value={pin}
          onSetValue={next => next.length <= PASSCODE_LENGTH && setPin(next)}
          hideDecimal
          forPincode
        />
        <Button size="small" variant="subtle" onPress={play} alignSelf="center" mt="S">
          Shake
        </Button>
      </Example>
      <Example title="Amount">
        <Text variant="h2" textAlign="center" mb="L" testID="amount">
          {amount}
        </Text>
        <DecimalPad value={amount} onSetValue={setAmount} decimals={18} />
      </Example>
    </>
  );
}
