/*
 * Collects a new PIN in two entries and runs the setup operation with it. `useNewPin` keeps track
 * of the entries, and `useSetupOperation` does the work that the route's params ask for. The ref
 * `isDone` links the operation to the cleanup of the screen, which must tell a finished request
 * from an abandoned one.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { useNavigation } from 'app/core/navigation/useNavigation';
import { ScreenBox } from 'app/design-system';
import { BackButton } from 'app/design-system/header/HeaderButton';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import appLabels from 'app/design-system/labels/appLabels';
import { LockMethod } from 'app/lock/AuthService';
import { NewPinPad } from 'app/lock/ui/NewPinPad';
import { useNewPin } from 'app/lock/ui/useNewPin';
import { useEffect, useRef } from 'react';
import { useSetupOperation } from './useWalletSetup';

const texts = appLabels.setupSecurity.pin;
/**
 * The order matters: first the texts for choosing the PIN, then those for repeating it.
 */
const TEXTS = [
  { title: texts.create, description: texts.description },
  { title: texts.confirm, description: texts.description },
] as const;

/** Asks for a new PIN twice, then passes it to the operation for which the screen was opened. */
export function SetupPINCode() {
  const { params } = useRoute<RouteProp<MainParams, 'SetupPINCode'>>();
  const navigation = useNavigation();
  // Only a switch of the lock method has someone waiting to hear of a cancellation.
  const onCancel = params.type === 'switch_lock_method' ? params.onCancel : undefined;
  const operate = useSetupOperation(LockMethod.PIN);
  // A ref, because the cleanup must read the latest value when the screen closes, and a change
  // needs no new render.
  const isDone = useRef(false);

  const entry = useNewPin(async newPin => {
    // Set before the operation starts. If the screen closes while it runs, the cleanup must not
    // report a cancellation.
    isDone.current = true;
    try {
      await operate(newPin, params);
    } catch (error) {
      // The request is open again, so leaving after a failure counts as cancelling.
      isDone.current = false;
      // After a failed wallet creation, the user chooses the PIN anew. The error is passed on in
      // every case.
      if (params.type === 'create_wallet') entry.startOver();
      throw error;
    }
  });

  // Leaving the screen without a new PIN cancels the request, in whatever way the user leaves.
  useEffect(
    () => () => {
      // Runs when the screen unmounts.
      if (!isDone.current) onCancel?.();
    },
    [onCancel],
  );

  // Params with an `onboardingMode` get no way back from the first entry.
  const isLockChange = !('onboardingMode' in params);
  const leave = isLockChange && (() => navigation.goBack());
  // While the PIN is being repeated, back returns to the first entry instead of leaving. If
  // `leave` is false, the header gets no back button.
  const goBack = entry.isConfirming ? entry.startOver : leave;
  return (
    <ScreenBox>
      <TopHeader prefixButton={goBack && <BackButton onPress={goBack} />} />
      <NewPinPad entry={entry} texts={TEXTS} error={texts.error} />
    </ScreenBox>
  );
}
