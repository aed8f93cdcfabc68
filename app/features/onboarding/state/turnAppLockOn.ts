import type { AppDispatch } from 'app/core/store/store';
import { biometricPasswordStore, noAuthenStore } from 'app/wallets/secrets/pinStores';
import { setAppLockEnabled, setBiometricEnabled } from 'app/wallets/state/authSlice';
import { passwordModule } from 'app/wallets/walletModule';

/**
 * Puts the app behind a new PIN. The wallets take it first: until then the kept one is in force, and
 * from then on it opens nothing.
 */
export const turnAppLockOn = (oldPin: string, newPin: string) => async (dispatch: AppDispatch) => {
  await passwordModule.changePasscode(oldPin, newPin);
  dispatch(setAppLockEnabled(true));
  dispatch(setBiometricEnabled(false));
  await Promise.all(
    [noAuthenStore, biometricPasswordStore].map(store =>
      store.clear().catch(error => Log.error('turnAppLockOn - PIN entry', error)),
    ),
  );
};
