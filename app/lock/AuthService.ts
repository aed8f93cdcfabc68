import { navigationRef, rootNavigate } from 'app/core/navigation/rootNavigate';
import { store } from 'app/core/store/access';
import appLabels from 'app/design-system/labels/appLabels';
import { alert } from 'app/platform/alert';
import { isPromptCancelled } from 'app/platform/credentials/isPromptCancelled';
import { biometricPasswordStore, confirmDeviceOwner } from 'app/wallets/secrets/pinStores';
import { setBiometricEnabled } from 'app/wallets/state/authSlice';
import { resetWallet } from 'app/wallets/state/removeWallets';
import { walletModule } from 'app/wallets/walletModule';
import { canTypePin, leaveBiometrics } from './unlock';

export const LockMethod = { PIN: 'pin', BIOMETRIC: 'biometric' } as const;
export type LockMethod = (typeof LockMethod)[keyof typeof LockMethod];

export const ERROR_MESSAGES = {
  AUTH_FAILED: 'Authentication failed',
  USER_CANCELLED: 'User cancelled',
} as const;

/** Knows where the PIN comes from: the entry behind biometrics, or the person who types it. */
const LocalAuth = {
  get isBiometricEnabled(): boolean {
    return store.getState().auth.isBiometricEnabled;
  },

  async authWithBiometric(): Promise<string | undefined> {
    try {
      const pin = await biometricPasswordStore.get();
      if (pin !== undefined) return pin;
      // An entry that is gone is no refusal.
      if (await canTypePin()) return await LocalAuth.authWithPinCode();
      throw new Error('The PIN behind biometrics is lost');
    } catch (error) {
      Log.error('authWithBiometric error', error);
      if (!isPromptCancelled(error)) alert(appLabels.reveal.failed);
      return undefined;
    }
  },

  async authWithPinCode(): Promise<string | undefined> {
    try {
      return await new Promise<string | undefined>((resolve, reject) => {
        if (!navigationRef.isReady()) reject(new Error('There is no screen to ask on'));
        rootNavigate('Main', {
          screen: 'PasscodeUnlock',
          params: { onUnlock: resolve, onCancel: () => resolve(undefined) },
        });
      });
    } catch (error) {
      Log.error('authWithPinCode error', error);
      return undefined;
    }
  },

  /** The PIN, or nothing when the person declines. */
  authenticate(): Promise<string | undefined> {
    return LocalAuth.isBiometricEnabled
      ? LocalAuth.authWithBiometric()
      : LocalAuth.authWithPinCode();
  },

  async switchToBiometric(): Promise<void> {
    if (LocalAuth.isBiometricEnabled) return;
    const pin = await LocalAuth.authWithPinCode();
    if (!pin) throw new Error(ERROR_MESSAGES.AUTH_FAILED);
    await biometricPasswordStore.set(pin);
    store.dispatch(setBiometricEnabled(true));
  },

  /** Rejects without a reason when the person leaves before a new PIN is set. */
  setupNewPinCode(): Promise<string> {
    return new Promise((resolve, reject) => {
      rootNavigate('Main', {
        screen: 'SetupPINCode',
        params: {
          type: 'switch_lock_method',
          onSuccess: resolve,
          onCancel: () => reject(),
        },
      });
    });
  },

  async switchToPinCode(): Promise<void> {
    if (!LocalAuth.isBiometricEnabled) return;
    // Also where the PIN behind biometrics is lost: this is the way back to a lock that opens.
    if (!(await AuthService.confirmOwner())) throw new Error(ERROR_MESSAGES.AUTH_FAILED);
    await walletModule.renewPasscode(await LocalAuth.setupNewPinCode());
    await store.dispatch(leaveBiometrics());
  },
};

/** Asks before everything goes. Says whether it may. */
export function confirmReset(title = appLabels.resetWallet.title): Promise<boolean> {
  const { resetWallet: texts, prompt } = appLabels;
  return new Promise(resolve =>
    alert({
      title,
      message: texts.message,
      buttons: [
        { text: prompt.cancelBtn, style: 'cancel', onPress: () => resolve(false) },
        { text: prompt.deleteBtn, style: 'destructive', onPress: () => resolve(true) },
      ],
    }),
  );
}

/** The way to the person's PIN, and to what may be done only with it. */
export const AuthService = {
  /** The PIN, or nothing when the person declines. It asks whether or not the app lock is on. */
  authenticate: (): Promise<string | undefined> => LocalAuth.authenticate(),

  /**
   * Whether whoever holds the device may see the secrets of the open wallet. Asks nobody while the app
   * lock is off, and says so itself when the question fails.
   */
  async confirmOwner(): Promise<boolean> {
    const { appLockEnabled, isBiometricEnabled } = store.getState().auth;
    if (!appLockEnabled) return true;
    if (!isBiometricEnabled) return Boolean(await LocalAuth.authWithPinCode());
    try {
      if (await biometricPasswordStore.get()) return true;
      if (await canTypePin()) return Boolean(await LocalAuth.authWithPinCode());
      // Nothing opens this wallet again once it is locked: now is the last time to write its phrase down.
      return await confirmDeviceOwner();
    } catch (error) {
      if (isPromptCancelled(error)) return false;
      Log.error('confirmOwner', error);
      alert(appLabels.reveal.failed);
      return false;
    }
  },

  async switchLockMethod(method: LockMethod): Promise<void> {
    if (method === LockMethod.BIOMETRIC) await LocalAuth.switchToBiometric();
    if (method === LockMethod.PIN) await LocalAuth.switchToPinCode();
  },

  /** Rejects when the person declines (`USER_CANCELLED`) or the wallets can't be removed. */
  async resetApp(): Promise<void> {
    if (!(await confirmReset())) throw new Error(ERROR_MESSAGES.USER_CANCELLED);
    await store.dispatch(resetWallet()).unwrap();
  },
};
