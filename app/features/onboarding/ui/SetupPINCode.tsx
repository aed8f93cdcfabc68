import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { ScreenBox } from 'app/design-system';
import { BackButton } from 'app/design-system/header/HeaderButton';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { LockMethod } from 'app/lock/AuthService';
import { NewPinPad } from 'app/lock/ui/NewPinPad';
import { useNewPin } from 'app/lock/ui/useNewPin';
import { useEffect, useRef } from 'react';
import { useSetupOperation } from './useWalletSetup';

const texts = appLabels.setupSecurity.pin;
const TEXTS = [
  { title: texts.create, description: texts.description },
  { title: texts.confirm, description: texts.description },
] as const;

/** Has a new PIN typed twice, and then does what it was opened for. */
export function SetupPINCode() {
  const { params } = useRoute<RouteProp<MainParams, 'SetupPINCode'>>();
  const onCancel = params.type === 'switch_lock_method' ? params.onCancel : undefined;
  const operate = useSetupOperation(LockMethod.PIN);
  const isDone = useRef(false);

  const entry = useNewPin(async newPin => {
    isDone.current = true;
    try {
      await operate(newPin, params);
    } catch (error) {
      isDone.current = false;
      Toast.arise({ content: commonLabel.errorMessage });
      if (params.type === 'create_wallet') entry.startOver();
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
      <TopHeader prefixButton={entry.isConfirming && <BackButton onPress={entry.startOver} />} />
      <NewPinPad entry={entry} texts={TEXTS} error={texts.error} />
    </ScreenBox>
  );
}
