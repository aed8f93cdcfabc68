import { PASSCODE_LENGTH } from 'app/design-system/keypad/PasscodeInput';
import { LockMethod } from 'app/lock/AuthService';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { biometricPasswordStore, noAuthenStore } from 'app/wallets/secrets/pinStores';
import { generateRandomPassword } from 'app/wallets/secrets/randomDraws';
import { setAppLockEnabled, setBiometricEnabled } from 'app/wallets/state/authSlice';
import { passwordModule, walletModule } from 'app/wallets/walletModule';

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

/** The new PIN isn't behind biometrics: the person refused, or the device did. */
export class NotConfirmedError extends Error {
  constructor(options: ErrorOptions) {
    super('The biometrics were not confirmed', options);
  }
}

/**
 * Draws a PIN that nobody knows, keeps it behind biometrics and does with it what `use` says. After a
 * failure biometrics open what they opened before: the PIN `oldPin`, or nothing.
 */
export const withBiometricSecret =
  (use: (pin: string) => Promise<void>, oldPin?: string) =>
  async (dispatch: AppDispatch, getState: () => RootState): Promise<void> => {
    const before = getState().auth.isBiometricEnabled ? oldPin : undefined;
    const pin = generateRandomPassword(PASSCODE_LENGTH);
    try {
      await keep(pin);
      dispatch(setBiometricEnabled(true));
      await use(pin);
    } catch (error) {
      // Nobody else knows a PIN that the wallets have taken: without its entry they stay closed.
      if (await isTaken(pin)) await rememberDrawn();
      else {
        dispatch(setBiometricEnabled(before !== undefined));
        await restore(before).catch(cause => Log.error('withBiometricSecret - PIN entry', cause));
      }
      throw error;
    }
    await rememberDrawn();
  };

/** Without it the lock would only offer a PIN pad that is of no use. */
const rememberDrawn = () =>
  passwordModule
    .markPinAsDrawn()
    .catch(error => Log.error('withBiometricSecret - drawn PIN', error));

async function isTaken(pin: string): Promise<boolean> {
  const hasWallets = await walletModule.hasWallets().catch(() => true);
  return hasWallets && walletModule.isValidPasscode(pin);
}

/** Reading it back is what raises the system's prompt. */
async function keep(pin: string): Promise<void> {
  try {
    await biometricPasswordStore.set(pin);
    await biometricPasswordStore.get();
  } catch (cause) {
    throw new NotConfirmedError({ cause });
  }
}

const restore = (pin: string | undefined) =>
  pin === undefined ? biometricPasswordStore.clear() : biometricPasswordStore.set(pin);
