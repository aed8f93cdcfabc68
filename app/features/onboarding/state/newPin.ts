import { PASSCODE_LENGTH } from 'app/design-system/keypad/PasscodeInput';
import { putBehindBiometrics } from 'app/lock/appLock';
import { leaveBiometrics } from 'app/lock/unlock';
import type { AppDispatch } from 'app/shell/store/store';
import { generateRandomPassword } from 'app/wallets/secrets/randomDraws';
import { setBiometricEnabled } from 'app/wallets/state/authSlice';
import { passwordModule, walletModule } from 'app/wallets/walletModule';

/**
 * Draws a PIN that nobody knows, keeps it behind biometrics and does with it what `use` says. After a
 * failure biometrics open nothing, as before.
 */
export const withBiometricSecret =
  (use: (pin: string) => Promise<void>) =>
  async (dispatch: AppDispatch): Promise<void> => {
    const pin = generateRandomPassword(PASSCODE_LENGTH);
    // The app may end at any moment: without this, the lock would only offer a PIN pad that is of no use.
    passwordModule.announceDrawn(pin);
    try {
      await putBehindBiometrics(pin);
      dispatch(setBiometricEnabled(true));
      await use(pin);
    } catch (error) {
      // Nobody else knows a PIN that the wallets have taken: without its entry they stay closed.
      if (!(await isTaken(pin))) await dispatch(leaveBiometrics());
      throw error;
    } finally {
      passwordModule.announceDrawn(undefined);
    }
  };

async function isTaken(pin: string): Promise<boolean> {
  const hasWallets = await walletModule.hasWallets().catch(() => true);
  return hasWallets && walletModule.isValidPasscode(pin);
}
