import { LockMethod } from 'app/lock/AuthService';
import type { AppDispatch } from 'app/shell/store/store';
import { biometricPasswordStore, noAuthenStore } from 'app/wallets/secrets/pinStores';
import { setAppLockEnabled, setBiometricEnabled } from 'app/wallets/state/authSlice';
import { passwordModule } from 'app/wallets/walletModule';

/**
 * Puts the app behind a new PIN, which biometrics may hold already. The wallets take it first: until
 * then the kept one is in force, and from then on it opens nothing.
 */
export const turnAppLockOn =
  (oldPin: string, newPin: string, method: LockMethod = LockMethod.PIN) =>
  async (dispatch: AppDispatch) => {
    await passwordModule.changePasscode(oldPin, newPin);
    const isBiometric = method === LockMethod.BIOMETRIC;
    dispatch(setAppLockEnabled(true));
    dispatch(setBiometricEnabled(isBiometric));
    const outdated = isBiometric ? [noAuthenStore] : [noAuthenStore, biometricPasswordStore];
    await Promise.all(
      outdated.map(store =>
        store.clear().catch(error => Log.error('turnAppLockOn - PIN entry', error)),
      ),
    );
  };
