import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { ScreenBox, Text, View } from 'app/design-system';
import { BackButton } from 'app/design-system/header/HeaderButton';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import { DecimalPad } from 'app/design-system/keypad/DecimalPad';
import { PasscodeInput } from 'app/design-system/keypad/PasscodeInput';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { LockMethod } from 'app/lock/AuthService';
import { useEffect, useRef } from 'react';
import { useNewPin } from './useNewPin';
import { useSetupOperation } from './useWalletSetup';

const texts = appLabels.setupSecurity.pin;

/** Has a new PIN typed twice, and then does what it was opened for. */
export function SetupPINCode() {
  const { params } = useRoute<RouteProp<MainParams, 'SetupPINCode'>>();
  const onCancel = params.type === 'switch_lock_method' ? params.onCancel : undefined;
  const operate = useSetupOperation(LockMethod.PIN);
  const isDone = useRef(false);

  const { pin, isConfirming, isMatching, enter, startOver } = useNewPin(async newPin => {
    isDone.current = true;
    try {
      await operate(newPin, params);
    } catch (error) {
      isDone.current = false;
      Toast.arise({ content: commonLabel.errorMessage });
      if (params.type === 'create_wallet') startOver();
      throw error;
    }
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
      <TopHeader prefixButton={isConfirming && <BackButton onPress={startOver} />} />
      <View flex={1} justifyContent="center">
        <Text variant="h3" role="heading" textAlign="center">
          {isConfirming ? texts.confirm : texts.create}
        </Text>
        <Text variant="body-m" color="text-subdued" textAlign="center" mt="S" mb="40">
          {texts.description}
        </Text>
        <PasscodeInput value={pin} error={isMatching ? undefined : texts.error} />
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
