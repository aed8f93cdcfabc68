import type { AppDispatch, RootState } from 'app/shell/store/store';
import { biometricPasswordStore, noAuthenStore } from 'app/wallets/secrets/pinStores';
import { setAppLockEnabled, setBiometricEnabled } from 'app/wallets/state/authSlice';
import { walletModule } from 'app/wallets/walletModule';
import { canTypePin, turnBiometricsOff, unlock } from './unlock';

/** The user declined the biometric prompt, or the device couldn't store the PIN behind biometrics. */
export class NotConfirmedError extends Error {
  constructor(options: ErrorOptions) {
    super('The biometrics were not confirmed', options);
  }
}

/**
 * Stores the PIN behind biometrics, and reads it back: on iPhones, only reading raises the system's prompt, and some
 * Android phones can't decrypt what they have stored.
 */
export async function putBehindBiometrics(pin: string): Promise<void> {
  try {
    await biometricPasswordStore.set(pin);
    const stored = await biometricPasswordStore.get();
    if (stored !== pin) throw new Error("The device can't read back the PIN");
  } catch (cause) {
    throw new NotConfirmedError({ cause });
  }
}

/**
 * Turns the app lock off. First, the PIN is stored where the app can read it without a prompt. The settings change only
 * after that has worked. The PIN behind biometrics stays, in case the app loses its settings.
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
  // The app may have locked itself while the user was still asked for the PIN.
  await dispatch(unlock({ password: pin }));
};

/**
 * Turns the app lock on with a new PIN. The wallets get the new PIN before the stored copy of the old one is deleted:
 * until then, the app needs this copy to open them.
 */
export const lockWithPin = (newPin: string) => async (dispatch: AppDispatch) => {
  await walletModule.renewPasscode(newPin);
  dispatch(setAppLockEnabled(true));
  await Promise.all([noAuthenStore.discard(), dispatch(turnBiometricsOff())]);
};

/**
 * Turns the app lock on with biometrics. The PIN stays the same: if the device loses its biometrics, an owner who knows
 * the PIN can still type it.
 */
export const lockWithBiometrics = () => async (dispatch: AppDispatch) => {
  const pin = await noAuthenStore.get();
  if (!pin || !(await walletModule.isValidPasscode(pin)))
    throw new Error('The stored PIN is missing or wrong');
  await putBehindBiometrics(pin);
  dispatch(setAppLockEnabled(true));
  dispatch(setBiometricEnabled(true));
  await noAuthenStore.discard();
};

/**
 * Deletes copies of the PIN that the present lock doesn't use, but only if the wallets can surely be opened without
 * them. Such copies are left only if the app crashed or the credential store failed while the lock was being changed.
 */
export const deleteUnusedPins =
  () =>
  async (dispatch: AppDispatch, getState: () => RootState): Promise<void> => {
    const { auth, app } = getState();
    if (!auth.appLockEnabled) return;
    if ((await noAuthenStore.isFilled()) && (app.isUnlocked || (await canTypePin()))) {
      await noAuthenStore.discard();
    }
    const isPinTyped = app.isUnlocked && !auth.isBiometricEnabled;
    if (isPinTyped && (await biometricPasswordStore.isFilled()) && (await canTypePin())) {
      await dispatch(turnBiometricsOff());
    }
  };
