import { Button, ScreenBox, View } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { KestrelLogo } from 'app/design-system/icons/KestrelLogo';
import appLabels from 'app/design-system/labels/appLabels';
import { alert } from 'app/platform/alert';
import { device } from 'app/platform/device';
import { screen } from 'app/platform/screen';
import { biometricPasswordStore } from 'app/wallets/secrets/pinStores';
import { useEffect, useState } from 'react';
import { LockMethod } from '../LockMethod';
import { BlurPlusBackground } from './BlurPlusBackground';
import { ResetAppButton } from './ResetAppButton';
import { TooManyAttemptsError } from './TooManyAttemptsError';
import { useOpenWithPin } from './useOpenWithPin';

const isLockedOut = (error: unknown) =>
  device.isAndroid && error instanceof Error && error.message.includes('Too many attempts');

type BiometricUnlockProps = { onUsePin: () => void };

export function BiometricUnlock({ onUsePin }: BiometricUnlockProps) {
  const open = useOpenWithPin(LockMethod.BIOMETRIC);
  const [hasFailed, setFailed] = useState(false);
  const [hasTooManyAttempts, setTooManyAttempts] = useState(false);

  const askAndOpen = useLatestHandler(async () => {
    try {
      const pin = await biometricPasswordStore.get();
      if (pin) return await open(pin);
      alert({ title: 'Something went wrong', message: 'Please try again later' });
    } catch (error) {
      Log.error('Unlock error', error);
      if (isLockedOut(error)) setTooManyAttempts(true);
    }
    setFailed(true);
  });

  useEffect(() => {
    void askAndOpen();
  }, [askAndOpen]);

  return (
    <ScreenBox backwardLayers={<BlurPlusBackground />}>
      <ResetAppButton />
      <View flex={1} alignItems="center" justifyContent="center">
        <KestrelLogo size={screen.getSizes().screen.height * 0.2} />
      </View>
      {hasTooManyAttempts && <TooManyAttemptsError mb="16" />}
      <Button mb="16" onPress={askAndOpen}>
        {appLabels.unlock.unlockButton}
      </Button>
      {/* The entry can be lost or outdated for good, while the person still knows the PIN. */}
      {hasFailed && (
        <Button variant="plain-monochrome" mb="16" onPress={onUsePin}>
          {appLabels.setupSecurity.biometric.usePin}
        </Button>
      )}
    </ScreenBox>
  );
}
