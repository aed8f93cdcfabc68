import { useAppSelector } from 'app/core/store/hooks';
import { trackingManager } from 'app/core/tracking/trackingManager';
import { ScreenBox } from 'app/design-system';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { useEffect, useState } from 'react';
import { LockMethod } from '../AuthService';
import { canTypePin } from '../unlock';
import { BiometricUnlock } from './BiometricUnlock';
import { BlurPlusBackground, ResetAppButton } from './lockPieces';
import { PinPad } from './PinPad';
import { useOpenWithPin } from './useOpenWithPin';

const VIEW_DELAY_MS = 3000;

/** Opens as the settings say, or in the other way where only that one may work. */
export function Unlock() {
  const isBiometricEnabled = useAppSelector(state => state.auth.isBiometricEnabled);
  const [chosen, setChosen] = useState<LockMethod>();
  const [areBiometricsLost, setBiometricsLost] = useState(false);
  const method = chosen ?? (isBiometricEnabled ? LockMethod.BIOMETRIC : LockMethod.PIN);

  // It counts as seen also when it has closed by then.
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
    <PinUnlock areBiometricsLost={areBiometricsLost} onChoose={setChosen} />
  );
}

type PinUnlockProps = { areBiometricsLost: boolean; onChoose: (method: LockMethod) => void };

function PinUnlock({ areBiometricsLost, onChoose }: PinUnlockProps) {
  const open = useOpenWithPin(LockMethod.PIN, areBiometricsLost);
  const isFocused = useAppFocus();
  // Whoever installs the app again may have forgotten the PIN of wallets that the device still holds.
  const isWalletListLost = useAppSelector(state => state.app.isWalletListLost);
  const [isUnreadable, setUnreadable] = useState(false);

  useEffect(() => {
    // Behind a locked phone nothing can be read yet.
    if (!isFocused) return;
    canTypePin().then(
      // Without biometrics either, that screen says what is left.
      canType => canType || onChoose(LockMethod.BIOMETRIC),
      error => {
        // The entries of a backup come along without the keys that they are read with.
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
      <PinPad check={open} />
    </ScreenBox>
  );
}
