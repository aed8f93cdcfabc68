/*
 * Shows the app lock switch and starts the right flow for its current state. Turning the lock off
 * happens here, after a confirmation and a successful authentication, whereas turning it on is
 * left to another screen. `toggle` runs either flow through `runAlone`, and the switch reads its
 * value from the store.
 */
import { useOneAtATime } from 'app/core/loading/useOneAtATime';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { showGeneralError } from 'app/core/toast/toasts';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import appLabels from 'app/design-system/labels/appLabels';
import { AuthService } from 'app/lock/AuthService';
import { turnAppLockOff } from 'app/lock/appLock';
import { confirmByAlert } from 'app/platform/alert/confirmByAlert';
import { isBiometricSupported } from 'app/wallets/secrets/pinStores';
import { SwitchRow } from '../SwitchRow';

const label = appLabels.security;

/** Turns the app lock on and off. The switch moves only once the change is done. */
export function AppLock() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const isOn = useAppSelector(state => state.auth.appLockEnabled);
  const runAlone = useOneAtATime();

  const turnOff = async () => {
    if (!(await askToTurnOff())) return;
    try {
      // Without a PIN nothing is dispatched and no error is shown, so the lock stays on.
      // `turnAppLockOff` needs the PIN itself, not just the fact that the user has passed.
      const pin = await AuthService.authenticate();
      if (pin) await dispatch(turnAppLockOff(pin));
    } catch (error) {
      Log.error('AppLock', error);
      showGeneralError();
    }
  };
  /** Opens the screen that turns the lock on, by `lockWithBiometrics` or `lockWithPin`. */
  const startTurningOn = async () => {
    // A failed check counts as having no sensor, so the user can still set a PIN.
    const hasSensor = await isBiometricSupported().catch(() => false);
    navigation.navigate(hasSensor ? 'EnableBiometric' : 'SetupPINCode', { type: 'change_code' });
  };
  const toggle = () =>
    runAlone(() => {
      // Records the state that the user asked for, even if they then cancel.
      trackClick(TrackingCategory.Settings, 'Toggle App Lock', { is_toggle: !isOn });
      return isOn ? turnOff() : startTurningOn();
    });
  return <SwitchRow label={label.appLock} isOn={isOn} onToggle={toggle} />;
}

const askToTurnOff = () =>
  confirmByAlert({
    title: label.alertDisableAppLockTitle,
    message: label.alertDisableAppLockMessage,
    cancel: label.cancelDisableAppLock,
    agree: label.disableAppLockBtn,
    isAgreePreferred: true,
  });
