import { useAppSelector } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Check } from 'app/design-system/icons/Check';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionGroup } from 'app/design-system/list/OptionGroup';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { AuthService, LockMethod } from 'app/lock/AuthService';
import { isBiometricSupported } from 'app/wallets/secrets/pinStores';
import { useEffect, useState } from 'react';
import { SettingsPage } from '../SettingsPage';

const label = appLabels.changeLockMethod;

/** Chooses how the lock asks for its owner. The mark moves once the change is done. */
export function ChangeLockMethod() {
  const isBiometric = useAppSelector(state => state.auth.isBiometricEnabled);
  const [hasSensor, setHasSensor] = useState(false);
  useEffect(() => {
    isBiometricSupported().then(setHasSensor, () => undefined);
  }, []);

  const choosePin = async () => {
    if (!isBiometric) return;
    try {
      await AuthService.switchLockMethod(LockMethod.PIN);
      trackClick(TrackingCategory.Settings, 'Change Pin Lock Method');
    } catch (error) {
      Log.error('onSelectPinCode', error);
    }
  };
  const chooseBiometric = async () => {
    if (isBiometric) return;
    try {
      await AuthService.switchLockMethod(LockMethod.BIOMETRIC);
      trackClick(TrackingCategory.Settings, 'Change Biometric Lock Method');
    } catch (error) {
      Log.error('onSelectBiometric', error);
    }
  };
  return (
    <SettingsPage title={label.screenTitle}>
      <OptionGroup mt="16" role="radiogroup" aria-label={label.screenTitle}>
        <OptionItem
          label={label.pinCode}
          suffix={isBiometric ? undefined : MARK}
          accessibilityRole="radio"
          aria-checked={!isBiometric}
          onPress={choosePin}
        />
        <OptionItem
          label={label.biometric}
          suffix={isBiometric ? MARK : undefined}
          accessibilityRole="radio"
          aria-checked={isBiometric}
          disabled={!hasSensor}
          opacity={hasSensor ? 1 : 0.4}
          onPress={chooseBiometric}
        />
      </OptionGroup>
    </SettingsPage>
  );
}

const MARK = <Check size={20} />;
