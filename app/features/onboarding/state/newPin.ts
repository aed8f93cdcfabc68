import { PASSCODE_LENGTH } from 'app/design-system/keypad/PasscodeInput';
import { putBehindBiometrics } from 'app/lock/appLock';
import { turnBiometricsOff } from 'app/lock/unlock';
import type { AppDispatch } from 'app/shell/store/store';
import { generateRandomPassword } from 'app/wallets/secrets/randomDraws';
import { setBiometricEnabled } from 'app/wallets/state/authSlice';
import { passwordModule, walletModule } from 'app/wallets/walletModule';

/**
 * Generates a PIN that the user never sees, stores it behind biometrics and passes it to `use`. If that fails,
 * biometrics are turned off again, unless the wallets already use the PIN.
 */
export const withBiometricSecret =
  (use: (pin: string) => Promise<void>) =>
  async (dispatch: AppDispatch): Promise<void> => {
    const pin = generateRandomPassword(PASSCODE_LENGTH);
    // Marks the PIN as unknown to the user. Without the mark, if the app ended during set-up, the lock screen would
    // only ask for a PIN that nobody knows.
    passwordModule.announceRandomPin(pin);
    try {
      await putBehindBiometrics(pin);
      dispatch(setBiometricEnabled(true));
      await use(pin);
    } catch (error) {
      // If the wallets already use the PIN, its entry must stay: nobody knows the PIN, so nothing else opens them.
      if (!(await isTaken(pin))) await dispatch(turnBiometricsOff());
      throw error;
    } finally {
      passwordModule.announceRandomPin(undefined);
    }
  };

async function isTaken(pin: string): Promise<boolean> {
  const hasWallets = await walletModule.hasWallets().catch(() => true);
  return hasWallets && walletModule.isValidPasscode(pin);
}
