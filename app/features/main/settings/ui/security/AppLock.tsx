import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { showGeneralError } from 'app/core/toast/toasts';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import appLabels from 'app/design-system/labels/appLabels';
import { AuthService } from 'app/lock/AuthService';
import { turnAppLockOff } from 'app/lock/appLock';
import { alert } from 'app/platform/alert';
import { isBiometricSupported } from 'app/wallets/secrets/pinStores';
import { SwitchRow } from '../SwitchRow';

const label = appLabels.security;

/** Whether the wallet asks who opens it. The switch follows once that has really changed. */
export function AppLock() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const isOn = useAppSelector(state => state.auth.appLockEnabled);

  const turnOff = async () => {
    const pin = await AuthService.authenticate();
    if (!pin) return;
    try {
      await dispatch(turnAppLockOff(pin));
    } catch (error) {
      Log.error('AppLock', error);
      showGeneralError();
    }
  };
  const toggle = async () => {
    trackClick(TrackingCategory.Settings, 'Toggle App Lock', { is_toggle: !isOn });
    if (isOn) {
      alert({
        title: label.alertDisableAppLockTitle,
        message: label.alertDisableAppLockMessage,
        buttons: [
          { text: label.cancelDisableAppLock, style: 'cancel' },
          {
            text: label.disableAppLockBtn,
            style: 'destructive',
            isPreferred: true,
            onPress: turnOff,
          },
        ],
      });
      return;
    }
    const hasSensor = await isBiometricSupported().catch(() => false);
    navigation.navigate(hasSensor ? 'EnableBiometric' : 'SetupPINCode', { type: 'change_code' });
  };
  return <SwitchRow label={label.appLock} isOn={isOn} onToggle={toggle} />;
}
