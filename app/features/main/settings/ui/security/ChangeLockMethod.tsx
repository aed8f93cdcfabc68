import { useOneAtATime } from 'app/core/loading/useOneAtATime';
import { useAppSelector } from 'app/core/store/hooks';
import { showGeneralError } from 'app/core/toast/toasts';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { pressBySpace } from 'app/design-system/base/pressByKey';
import { Check } from 'app/design-system/icons/Check';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionGroup } from 'app/design-system/list/OptionGroup';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { AuthService, ERROR_MESSAGES, LockMethod } from 'app/lock/AuthService';
import { isBiometricSupported } from 'app/wallets/secrets/pinStores';
import { useEffect, useState } from 'react';
import { SettingsPage } from '../SettingsPage';

const label = appLabels.changeLockMethod;

const EVENT_NAMES = {
  [LockMethod.PIN]: 'Change Pin Lock Method',
  [LockMethod.BIOMETRIC]: 'Change Biometric Lock Method',
} as const;

/** Lets the user choose between a PIN and biometrics. The check mark moves only once the change is done. */
export function ChangeLockMethod() {
  const isBiometric = useAppSelector(state => state.auth.isBiometricEnabled);
  const runAlone = useOneAtATime();
  const [hasSensor, setHasSensor] = useState<boolean>();
  useEffect(() => {
    isBiometricSupported().then(setHasSensor, () => setHasSensor(false));
  }, []);

  const choose = (method: LockMethod) =>
    runAlone(async () => {
      if (isBiometric === (method === LockMethod.BIOMETRIC)) return;
      try {
        await AuthService.switchLockMethod(method);
        trackClick(TrackingCategory.Settings, EVENT_NAMES[method]);
      } catch (error) {
        Log.error('ChangeLockMethod', error);
        if (!isRefusal(error)) showGeneralError();
      }
    });
  const choosePin = () => choose(LockMethod.PIN);
  const chooseBiometric = () => choose(LockMethod.BIOMETRIC);
  return (
    <SettingsPage title={label.screenTitle}>
      <OptionGroup mt="16" role="radiogroup" aria-label={label.screenTitle}>
        <OptionItem
          label={label.pinCode}
          suffix={isBiometric ? undefined : MARK}
          accessibilityRole="radio"
          aria-checked={!isBiometric}
          {...pressBySpace(choosePin)}
          onPress={choosePin}
        />
        <OptionItem
          label={label.biometric}
          suffix={isBiometric ? MARK : undefined}
          accessibilityRole="radio"
          aria-checked={isBiometric}
          disabled={!hasSensor}
          // Dimmed only once the check has found no sensor: a row that lights up later would catch the eye.
          opacity={hasSensor === false ? 0.4 : 1}
          {...(hasSensor && pressBySpace(chooseBiometric))}
          onPress={chooseBiometric}
        />
      </OptionGroup>
    </SettingsPage>
  );
}

const MARK = <Check size={20} />;

/**
 * Whether the user has cancelled a prompt, or biometrics have failed. `AuthService` has already shown an error for the
 * latter.
 */
const isRefusal = (error: unknown) =>
  !(error instanceof Error) || error.message === ERROR_MESSAGES.AUTH_FAILED;
