/*
 * Unlocks the app with the PIN behind biometrics and decides what to offer when that fails.
 * `askAndOpen` runs when the screen appears and again from the unlock button. Its result in `ways`
 * controls the buttons and notices: try again, type the PIN through `onUsePin`, or reset the app
 * if neither is left.
 */
import { Button, ScreenBox, View } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import type { ViewProps } from 'app/design-system/base/View';
import { KestrelLogo } from 'app/design-system/icons/KestrelLogo';
import appLabels from 'app/design-system/labels/appLabels';
import { isLockedOut } from 'app/platform/credentials/promptErrors';
import { device } from 'app/platform/device';
import { screen } from 'app/platform/screen';
import { biometricPasswordStore } from 'app/wallets/secrets/pinStores';
import { useEffect, useState } from 'react';
import { LockMethod } from '../AuthService';
import { canTypePin, isWrongPin } from '../unlock';
import { BlurPlusBackground, LockNotice, ResetAppButton } from './lockPieces';
import { useOpenWithPin } from './useOpenWithPin';

const texts = appLabels.unlock;

/** Room for two buttons, so that "Unlock" doesn't move when the PIN button appears above it. */
const TWO_BUTTONS = 120;

type BiometricUnlockProps = {
  /** `areBiometricsLost` is true if the PIN behind biometrics is missing or wrong. */
  onUsePin: (areBiometricsLost: boolean) => void;
};

export function BiometricUnlock({ onUsePin }: BiometricUnlockProps) {
  const open = useOpenWithPin(LockMethod.BIOMETRIC);
  // The ways of unlocking that may work. `pin` is checked only after biometrics have failed.
  const [ways, setWays] = useState({ biometrics: true, pin: false });
  const [hasTooManyAttempts, setTooManyAttempts] = useState(false);

  const askAndOpen = useLatestHandler(async () => {
    // Declared outside the `try` so that the `catch` can tell a failed prompt, which leaves it
    // undefined, from a PIN that was read but didn't open the wallets.
    let pin: string | undefined;
    let isLost = false;
    try {
      pin = await biometricPasswordStore.get();
      // The `await` matters: without it, a rejection from `open` would skip the `catch` below.
      if (pin) return await open(pin);
      isLost = true;
    } catch (error) {
      Log.error('Unlock error', error);
      if (device.isAndroid && isLockedOut(error)) setTooManyAttempts(true);
      // A cancelled prompt doesn't count as lost, so the unlock button stays. Only a PIN that
      // proves wrong removes it.
      isLost = pin !== undefined && (await isWrongPin(pin));
    }
    // If the check itself fails, the PIN is offered anyway. Hiding it could make the screen
    // announce lost wallets to someone who can still type the PIN.
    setWays({ biometrics: !isLost, pin: await canTypePin().catch(() => true) });
  });

  useEffect(() => {
    void askAndOpen();
  }, [askAndOpen]);

  // With biometrics lost but a PIN possible, the notice is `biometricsLost` and the PIN button
  // becomes the primary one. With neither, the notice is `walletsLost` and the reset button moves
  // from the top to the bottom.
  const hasNoWay = !ways.biometrics && !ways.pin;
  return (
    <ScreenBox backwardLayers={<BlurPlusBackground />}>
      {!hasNoWay && <ResetAppButton variant="plain-monochrome" alignSelf="flex-end" mt="8" />}
      <View flex={1} alignItems="center" justifyContent="center">
        <KestrelLogo size={screen.getSizes().screen.height * 0.2} />
      </View>
      <View minHeight={TWO_BUTTONS} justifyContent="flex-end" gap="16" mb="16">
        {hasTooManyAttempts && <TooManyAttemptsError />}
        {!ways.biometrics && (
          <LockNotice {...(hasNoWay ? texts.walletsLost : texts.biometricsLost)} />
        )}
        {ways.pin && (
          <Button
            variant={ways.biometrics ? 'plain-monochrome' : 'primary'}
            onPress={() => onUsePin(!ways.biometrics)}
          >
            {appLabels.setupSecurity.biometric.usePin}
          </Button>
        )}
        {ways.biometrics && <Button onPress={askAndOpen}>{texts.unlockButton}</Button>}
        {hasNoWay && <ResetAppButton />}
      </View>
    </ScreenBox>
  );
}

/** Says that the system has blocked biometrics for a while, after too many failed attempts. */
export const TooManyAttemptsError = (props: Omit<ViewProps, 'children'>) => (
  <LockNotice {...texts.tooManyAttemptsError} {...props} />
);
