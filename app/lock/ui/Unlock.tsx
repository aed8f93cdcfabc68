import { useAppSelector } from 'app/core/store/hooks';
import { trackingManager } from 'app/core/tracking/trackingManager';
import { Button, ScreenBox } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { useEffect, useState } from 'react';
import { LockMethod } from '../AuthService';
import { canTypePin } from '../unlock';
import { BiometricUnlock } from './BiometricUnlock';
import { BlurPlusBackground, ResetAppButton } from './lockPieces';
import { PinPad } from './PinPad';
import { useOpenWithPin } from './useOpenWithPin';

const VIEW_DELAY_MS = 3000;

/**
 * The lock screen. Asks for biometrics or the PIN, as the settings say. If only the other one can work, it asks for
 * that.
 */
export function Unlock() {
  const isBiometricEnabled = useAppSelector(state => state.auth.isBiometricEnabled);
  const [chosen, setChosen] = useState<LockMethod>();
  const [areBiometricsLost, setBiometricsLost] = useState(false);
  const method = chosen ?? (isBiometricEnabled ? LockMethod.BIOMETRIC : LockMethod.PIN);

  // The timer isn't cleared on unmount: the view is tracked even if the screen has closed by then.
  useEffect(() => {
    setTimeout(() => trackingManager.sendView('Unlock'), VIEW_DELAY_MS);
  }, []);

  return method === LockMethod.BIOMETRIC ? (
    <BiometricUnlock
      onUsePin={isLost => {
        setBiometricsLost(isLost);
        setChosen(LockMethod.PIN);
      }}
    />
  ) : (
    <PinUnlock
      areBiometricsLost={areBiometricsLost}
      mayUseBiometrics={chosen === LockMethod.PIN && !areBiometricsLost}
      onChoose={setChosen}
    />
  );
}

type PinUnlockProps = {
  areBiometricsLost: boolean;
  /** Shows a button back to biometrics. The user came from there, and may have forgotten the PIN. */
  mayUseBiometrics: boolean;
  onChoose: (method: LockMethod) => void;
};

function PinUnlock({ areBiometricsLost, mayUseBiometrics, onChoose }: PinUnlockProps) {
  const open = useOpenWithPin(LockMethod.PIN, areBiometricsLost);
  const isFocused = useAppFocus();
  // After a reinstall, the device may still hold wallets whose PIN the user has forgotten. A reset then helps.
  const isWalletListLost = useAppSelector(state => state.app.isWalletListLost);
  const [isUnreadable, setUnreadable] = useState(false);

  useEffect(() => {
    // In the background the phone may be locked. Its credentials can't be read then.
    if (!isFocused) return;
    canTypePin().then(
      // If biometrics don't work either, `BiometricUnlock` says so and offers a reset.
      canType => canType || onChoose(LockMethod.BIOMETRIC),
      error => {
        // The credential store can't be read. If it stays so, only a reset helps.
        Log.error('canTypePin', error);
        setUnreadable(true);
      },
    );
  }, [isFocused, onChoose]);

  return (
    <ScreenBox backwardLayers={<BlurPlusBackground />}>
      {(isUnreadable || isWalletListLost) && (
        <ResetAppButton variant="plain-monochrome" alignSelf="flex-end" mt="8" />
      )}
      <PinPad check={open}>
        {mayUseBiometrics && (
          <Button
            variant="plain-monochrome"
            height={44}
            onPress={() => onChoose(LockMethod.BIOMETRIC)}
          >
            {appLabels.setupSecurity.biometric.title}
          </Button>
        )}
      </PinPad>
    </ScreenBox>
  );
}
