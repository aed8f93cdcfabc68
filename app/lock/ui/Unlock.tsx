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

/** Asks for biometrics or the PIN, as set in the settings, or for the other if only that one can work. */
export function Unlock() {
  const isBiometricEnabled = useAppSelector(state => state.auth.isBiometricEnabled);
  const [chosen, setChosen] = useState<LockMethod>();
  const [areBiometricsLost, setBiometricsLost] = useState(false);
  const method = chosen ?? (isBiometricEnabled ? LockMethod.BIOMETRIC : LockMethod.PIN);

  // Not cleared on unmount: the view counts even if the screen has closed by then.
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
  /** The user came from the biometric screen, and may have forgotten the PIN. */
  mayUseBiometrics: boolean;
  onChoose: (method: LockMethod) => void;
};

function PinUnlock({ areBiometricsLost, mayUseBiometrics, onChoose }: PinUnlockProps) {
  const open = useOpenWithPin(LockMethod.PIN, areBiometricsLost);
  const isFocused = useAppFocus();
  // After a reinstall, the device may still hold wallets whose PIN the user has forgotten.
  const isWalletListLost = useAppSelector(state => state.app.isWalletListLost);
  const [isUnreadable, setUnreadable] = useState(false);

  useEffect(() => {
    // In the background the phone may be locked. Its credentials can't be read then.
    if (!isFocused) return;
    canTypePin().then(
      // If biometrics don't work either, `BiometricUnlock` says so and offers a reset.
      canType => canType || onChoose(LockMethod.BIOMETRIC),
      error => {
        // After a restore from a backup, entries can exist without the keys that decrypt them.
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
