import type { AppDispatch, RootState } from 'app/shell/store/store';
import { biometricPasswordStore, noAuthenStore } from 'app/wallets/secrets/pinStores';
import { setAppLockEnabled, setBiometricEnabled } from 'app/wallets/state/authSlice';
import { walletModule } from 'app/wallets/walletModule';
import { canTypePin, leaveBiometrics, unlock } from './unlock';

/** The PIN isn't behind biometrics: the person refused, or the device did. */
export class NotConfirmedError extends Error {
  constructor(options: ErrorOptions) {
    super('The biometrics were not confirmed', options);
  }
}

/** Reading the PIN back is what raises the system's prompt. */
export async function putBehindBiometrics(pin: string): Promise<void> {
  try {
    await biometricPasswordStore.set(pin);
    await biometricPasswordStore.get();
  } catch (cause) {
    throw new NotConfirmedError({ cause });
  }
}

/**
 * Keeps the PIN where the app finds it unasked. Only once it lies there nobody is asked any more.
 * What biometrics hold stays, for a device that loses its settings.
 */
export const turnAppLockOff = (pin: string) => async (dispatch: AppDispatch) => {
  try {
    await noAuthenStore.set(pin);
  } catch (error) {
    await noAuthenStore.discard();
    throw error;
  }
  dispatch(setAppLockEnabled(false));
  dispatch(setBiometricEnabled(false));
  // Whoever answers a question late may find that the app has locked itself meanwhile.
  await dispatch(unlock({ password: pin }));
};

/**
 * Puts the app behind a new PIN. The wallets take it first: until then the kept one is in force, and
 * from then on that opens nothing.
 */
export const lockWithPin = (newPin: string) => async (dispatch: AppDispatch) => {
  await walletModule.renewPasscode(newPin);
  dispatch(setAppLockEnabled(true));
  await Promise.all([noAuthenStore.discard(), dispatch(leaveBiometrics())]);
};

/**
 * Puts the app behind biometrics. The PIN stays the same: when the device takes biometrics away, an
 * owner who knows it still gets in.
 */
export const lockWithBiometrics = () => async (dispatch: AppDispatch) => {
  const pin = await noAuthenStore.get();
  if (!pin || !(await walletModule.isValidPasscode(pin))) throw new Error('The kept PIN is lost');
  await putBehindBiometrics(pin);
  dispatch(setAppLockEnabled(true));
  dispatch(setBiometricEnabled(true));
  await noAuthenStore.discard();
};

/**
 * Removes the PIN from where the lock doesn't take it, once there is surely another way in. A change of
 * the lock does so itself, unless the app crashes or the credential store fails.
 */
export const clearUpBehindLock =
  () =>
  async (dispatch: AppDispatch, getState: () => RootState): Promise<void> => {
    const { auth, app } = getState();
    if (!auth.appLockEnabled) return;
    if ((await noAuthenStore.isFilled()) && (app.isUnlocked || (await canTypePin()))) {
      await noAuthenStore.discard();
    }
    const isPinTyped = app.isUnlocked && !auth.isBiometricEnabled;
    if (isPinTyped && (await biometricPasswordStore.isFilled()) && (await canTypePin())) {
      await dispatch(leaveBiometrics());
    }
  };
