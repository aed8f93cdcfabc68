import type { AppDispatch } from 'app/shell/store/store';
import { biometricPasswordStore, noAuthenStore } from 'app/wallets/secrets/pinStores';
import { setAppLockEnabled, setBiometricEnabled } from 'app/wallets/state/authSlice';
import { walletModule } from 'app/wallets/walletModule';
import type { LockMethod } from './AuthService';

/**
 * Puts the app behind a new PIN, which biometrics may hold already. The wallets take it first: until
 * then the kept one is in force, and from then on it opens nothing.
 */
export const turnAppLockOn =
  (newPin: string, method: LockMethod = 'pin') =>
  async (dispatch: AppDispatch) => {
    await walletModule.renewPasscode(newPin);
    const isBiometric = method === 'biometric';
    dispatch(setAppLockEnabled(true));
    dispatch(setBiometricEnabled(isBiometric));
    const outdated = isBiometric ? [noAuthenStore] : [noAuthenStore, biometricPasswordStore];
    await Promise.all(
      outdated.map(store =>
        store.clear().catch(error => Log.error('turnAppLockOn - PIN entry', error)),
      ),
    );
  };

/** Keeps the PIN where the app finds it unasked. Only once it lies there nobody is asked any more. */
export const turnAppLockOff = (pin: string) => async (dispatch: AppDispatch) => {
  await noAuthenStore.set(pin);
  dispatch(setAppLockEnabled(false));
  dispatch(setBiometricEnabled(false));
};
