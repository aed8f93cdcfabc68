import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { useNavigation } from 'app/core/navigation/useNavigation';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { ScreenBox } from 'app/design-system';
import { CloseButton } from 'app/design-system/header/HeaderButton';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import { walletModule } from 'app/wallets/walletModule';
import { useEffect, useRef } from 'react';
import { PinPad } from './PinPad';

const report = (name: string) =>
  trackingManager.sendEvent(TrackingActionType.Noop, TrackingCategory.Authenticate, name);

/** Asks for the PIN and passes it to `onUnlock`, a param of the route. */
export function PasscodeUnlock() {
  const navigation = useNavigation();
  const { onUnlock, onCancel } = useRoute<RouteProp<MainParams, 'PasscodeUnlock'>>().params;
  const isAnswered = useRef(false);

  // Every exit without the right PIN is a cancel: the close button, the back gesture, the app locking itself, and a
  // newer request that takes the screen over.
  useEffect(() => {
    isAnswered.current = false;
    return () => {
      if (!isAnswered.current) onCancel();
    };
  }, [onCancel]);

  const check = async (pin: string) => {
    if (!(await walletModule.isValidPasscode(pin))) {
      report('Pincode - Fail');
      throw new Error('Wrong PIN');
    }
    // If this screen was closed while the PIN was checked, going back would close the screen below it.
    if (!navigation.isFocused()) return;
    isAnswered.current = true;
    navigation.goBack();
    onUnlock(pin);
    report('Pincode - Success');
  };

  return (
    <ScreenBox>
      <TopHeader
        prefixButton={false}
        suffixButton={
          <CloseButton testID="closePasscodeUnlock" onPress={() => navigation.goBack()} />
        }
      />
      <PinPad check={check} />
    </ScreenBox>
  );
}
