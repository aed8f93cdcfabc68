import type { AppDispatch } from 'app/shell/store/store';
import { noAuthenStore } from 'app/wallets/secrets/pinStores';
import { setAppLockEnabled, setBiometricEnabled } from 'app/wallets/state/authSlice';
import { walletModule } from 'app/wallets/walletModule';
import type { LockMethod } from './AuthService';
import { leaveBiometrics } from './unlock';

/**
 * Puts the app behind a new PIN, which biometrics may hold already. The wallets take it first: until
 * then the kept one is in force, and from then on it opens nothing.
 */
export const turnAppLockOn =
  (newPin: string, method: LockMethod = 'pin') =>
  async (dispatch: AppDispatch) => {
    await walletModule.renewPasscode(newPin);
    dispatch(setAppLockEnabled(true));
    if (method === 'biometric') dispatch(setBiometricEnabled(true));
    else await dispatch(leaveBiometrics());
    await noAuthenStore.discard();
  };

/** Keeps the PIN where the app finds it unasked. Only once it lies there nobody is asked any more. */
export const turnAppLockOff = (pin: string) => async (dispatch: AppDispatch) => {
  await noAuthenStore.set(pin);
  dispatch(setAppLockEnabled(false));
  dispatch(setBiometricEnabled(false));
};
