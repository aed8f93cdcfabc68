import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { ScreenBox, Text, View } from 'app/design-system';
import { CaretLeft } from 'app/design-system/icons/CaretLeft';
import { DecimalPad } from 'app/design-system/keypad/DecimalPad';
import { PasscodeInput } from 'app/design-system/keypad/PasscodeInput';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { useEffect, useRef } from 'react';
import { useNewPin } from './useNewPin';
import { usePinOperation } from './usePinOperation';

const HEADER_HEIGHT = 48;

/** Has a new PIN typed twice, and then does what it was opened for. */
export function SetupPINCode() {
  const { params } = useRoute<RouteProp<MainParams, 'SetupPINCode'>>();
  const { type, onCancel } = params;
  const operate = usePinOperation(type);
  const isDone = useRef(false);

  const { pin, isConfirming, isMatching, enter, startOver } = useNewPin(async newPin => {
    if (!operate) throw new Error(`"${type}" isn't available yet`);
    isDone.current = true;
    await operate(newPin, params);
  });

  // Whoever waits for the PIN learns that none will come when the screen is left in any other way.
  useEffect(
    () => () => {
      if (!isDone.current) onCancel?.();
    },
    [onCancel],
  );

  return (
    <ScreenBox>
      <View height={HEADER_HEIGHT} justifyContent="center">
        {isConfirming && (
          <StyledTouchableOpacity
            alignSelf="flex-start"
            accessibilityLabel="Back"
            testID="backToFirstEntry"
            onPress={startOver}
          >
            <CaretLeft size={32} color="icon-default" />
          </StyledTouchableOpacity>
        )}
      </View>
      <View flex={1} justifyContent="center">
        <Text variant="h3" role="heading" textAlign="center">
          {isConfirming ? 'Confirm PIN code' : 'Create PIN code'}
        </Text>
        <Text variant="body-m" color="text-subdued" textAlign="center" mt="XS" mb="40">
          Use this to secure your app.
        </Text>
        <PasscodeInput
          value={pin}
          error={isMatching ? undefined : "PIN code don't match. Try again"}
        />
      </View>
      <View mb="16">
        <DecimalPad
          // A new one takes the keyboard back from the back button, which goes away when pressed.
          key={isConfirming ? 'second' : 'first'}
          autoFocus
          forPincode
          hideDecimal
          value={pin}
          onSetValue={enter}
        />
      </View>
    </ScreenBox>
  );
}
