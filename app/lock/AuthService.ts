import { store } from 'app/core/store/access';
import appLabels from 'app/design-system/labels/appLabels';
import { alert } from 'app/platform/alert';
import { setAppLockEnabled } from 'app/wallets/state/authSlice';
import { resetWallet } from 'app/wallets/state/removeWallets';
import { ERROR_MESSAGES } from './errorMessages';
import { LocalAuth } from './LocalAuth';
import { LockMethod } from './LockMethod';

function confirmReset(): Promise<void> {
  const { resetWallet: texts, prompt } = appLabels;
  return new Promise((resolve, reject) => {
    const cancel = () => reject(new Error(ERROR_MESSAGES.USER_CANCELLED));
    alert({
      title: texts.title,
      message: texts.message,
      buttons: [
        { text: prompt.cancelBtn, style: 'cancel', onPress: cancel },
        { text: prompt.deleteBtn, style: 'destructive', onPress: resolve },
      ],
    });
  });
}

/** The way to the person's PIN, and to what may be done only with it. */
export const AuthService = {
  /** The PIN, or nothing when the person declines. It asks whether or not the app lock is on. */
  authenticate: (): Promise<string | undefined> => LocalAuth.authenticate(),

  async switchLockMethod(method: LockMethod): Promise<void> {
    if (method === LockMethod.BIOMETRIC) await LocalAuth.switchToBiometric();
    if (method === LockMethod.PIN) await LocalAuth.switchToPinCode();
  },

  /** Rejects with "User cancelled" when the person declines, and when the wallets can't be removed. */
  async resetApp(): Promise<void> {
    await confirmReset();
    store.dispatch(setAppLockEnabled(true));
    await store.dispatch(resetWallet()).unwrap();
  },
};
