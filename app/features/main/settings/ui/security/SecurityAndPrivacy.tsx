/*
 * Lays out the security settings according to two flags in `state.auth`. `appLockEnabled` decides
 * whether the options of the lock appear at all, and `isBiometricEnabled` hides the row for
 * changing the PIN. `DeleteWallets` is outside both conditions, so wallets can be deleted with the
 * lock on or off.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppSelector } from 'app/core/store/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { AutoLock } from 'app/lock/ui/AutoLock';
import type { ComponentProps } from 'react';
import { SettingsPage } from '../SettingsPage';
import { AppLock } from './AppLock';
import { DeleteWallets } from './DeleteWallets';

const label = appLabels.security;

/** The settings of the app lock, and the button that deletes all wallets. */
export function SecurityAndPrivacy() {
  const navigation = useCompositedMainNavigation();
  const { appLockEnabled, isBiometricEnabled } = useAppSelector(state => state.auth);
  return (
    <SettingsPage title={label.screenTitle}>
      <AppLock />
      {appLockEnabled && (
        <>
          <LockMethod />
          {!isBiometricEnabled && (
            <OptionItem
              label={label.changePin}
              caretRight
              onPress={() => navigation.navigate('ChangePinCode')}
            />
          )}
          <AutoLock />
        </>
      )}
      <DeleteWallets />
    </SettingsPage>
  );
}

/**
 * The passed props are spread first, so the row's own label, suffix, caret and press handler win
 * over them. It reads the biometric flag from the store itself, so the suffix follows a change
 * made on the `ChangeLockMethod` screen.
 */
function LockMethod(props: ComponentProps<typeof OptionItem>) {
  const navigation = useCompositedMainNavigation();
  const isBiometric = useAppSelector(state => state.auth.isBiometricEnabled);
  return (
    <OptionItem
      {...props}
      label={label.lockMethod}
      suffix={isBiometric ? appLabels.settings.biometric : appLabels.settings.pinCode}
      caretRight
      onPress={() => navigation.navigate('ChangeLockMethod')}
    />
  );
}
