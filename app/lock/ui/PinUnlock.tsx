import { useAppSelector } from 'app/core/store/hooks';
import { Button, ScreenBox } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { biometricPasswordStore } from 'app/wallets/secrets/pinStores';
import { areWalletsMissing } from 'app/wallets/state/heldWallets';
import { useEffect, useState } from 'react';
import { LockMethod } from '../LockMethod';
import { BlurPlusBackground } from './BlurPlusBackground';
import { PinPad } from './PinPad';
import { ResetAppButton } from './ResetAppButton';
import { useOpenWithPin } from './useOpenWithPin';

type PinUnlockProps = { onUseBiometrics: () => void };

export function PinUnlock({ onUseBiometrics }: PinUnlockProps) {
  const open = useOpenWithPin(LockMethod.PIN);
  const isFocused = useAppFocus();
  // Whoever installs the app again may have forgotten the PIN of wallets that the device still holds.
  const isWalletListLost = useAppSelector(state => state.app.isWalletListLost);
  const [isBeyondPin, setBeyondPin] = useState(false);
  const [hasBiometricPin, setBiometricPin] = useState(false);

  // On a phone restored from a backup no PIN opens the app: only then is there another way out. Its
  // entries are missing, or came along without the keys that they are read with.
  useEffect(() => {
    // Behind a locked phone nothing can be read yet.
    if (!isFocused) return;
    areWalletsMissing().then(setBeyondPin, error => {
      Log.error('areWalletsMissing', error);
      setBeyondPin(true);
    });
  }, [isFocused]);

  // With the settings lost, the PIN behind biometrics may be one that nobody knows.
  useEffect(() => {
    biometricPasswordStore
      .isFilled()
      .then(setBiometricPin, error => Log.error('PinUnlock - biometric entry', error));
  }, []);

  return (
    <ScreenBox backwardLayers={<BlurPlusBackground />}>
      {(isBeyondPin || isWalletListLost) && <ResetAppButton />}
      {hasBiometricPin && (
        <Button variant="plain-monochrome" alignSelf="flex-end" mt="8" onPress={onUseBiometrics}>
          {appLabels.setupSecurity.biometric.title}
        </Button>
      )}
      <PinPad check={open} />
    </ScreenBox>
  );
}
