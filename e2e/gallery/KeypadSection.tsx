/*
 * Connects the keypad to a PIN display and to an amount. The keypad holds no value here: it
 * proposes the next string, and the section decides whether to store it.
 */
import { Text, View } from 'app/design-system';
import { DecimalPad } from 'app/design-system/keypad/DecimalPad';
import { PASSCODE_LENGTH, PasscodeInput } from 'app/design-system/keypad/PasscodeInput';
import { useState } from 'react';
import { Example } from './Example';

export function KeypadSection() {
  const [pin, setPin] = useState('123');
  const [amount, setAmount] = useState('0');
  // A PIN longer than `PASSCODE_LENGTH` is dropped, so further digits change nothing. A full PIN
  // shows the error, and deleting a digit removes it.
  return (
    <>
      <Example title="PIN">
        <View mb="L">
          <PasscodeInput value={pin} error={pin.length === PASSCODE_LENGTH ? 'Wrong PIN' : ''} />
        </View>
        <DecimalPad
          value={pin}
          onSetValue={next => next.length <= PASSCODE_LENGTH && setPin(next)}
          hideDecimal
          forPincode
        />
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
