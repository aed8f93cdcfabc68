import { navigationRef, rootNavigate } from 'app/core/navigation/rootNavigate';
import { store } from 'app/core/store/access';
import { PASSCODE_LENGTH } from 'app/design-system/keypad/PasscodeInput';
import appLabels from 'app/design-system/labels/appLabels';
import { alert } from 'app/platform/alert';
import { confirmByAlert } from 'app/platform/alert/confirmByAlert';
import { isPromptCancelled } from 'app/platform/credentials/promptErrors';
import { biometricPasswordStore, confirmDeviceOwner } from 'app/wallets/secrets/pinStores';
import { generateRandomPassword } from 'app/wallets/secrets/randomDraws';
import { setBiometricEnabled } from 'app/wallets/state/authSlice';
import { resetWallet } from 'app/wallets/state/removeWallets';
import { walletModule } from 'app/wallets/walletModule';
import { canTypePin, turnBiometricsOff } from './unlock';

export const LockMethod = { PIN: 'pin', BIOMETRIC: 'biometric' } as const;
export type LockMethod = (typeof LockMethod)[keyof typeof LockMethod];

export const ERROR_MESSAGES = {
  AUTH_FAILED: 'Authentication failed',
  USER_CANCELLED: 'User cancelled',
} as const;

/**
 * Returned instead of the PIN, if the stored PIN is lost but the device's biometrics or passcode have confirmed the
 * user.
 */
const LOST = '';

/** Gets the PIN, either from `biometricPasswordStore` or typed by the user. */
const LocalAuth = {
  get isBiometricEnabled(): boolean {
    return store.getState().auth.isBiometricEnabled;
  },

  /**
   * If the prompt fails, asks the user to type the PIN. Returns `undefined` if the user declines or can't type it.
   * `LOST` means that the user is confirmed, but the stored PIN is gone.
   */
  async authWithBiometric(): Promise<string | undefined> {
    try {
      const pin = await biometricPasswordStore.get();
      if (pin !== undefined) return pin;
      // The stored PIN is missing, which doesn't mean that the user declined. So ask in another way.
      if (await canTypePin()) return await LocalAuth.authWithPinCode();
      return (await confirmDeviceOwner()) ? LOST : undefined;
    } catch (error) {
      if (isPromptCancelled(error)) return undefined;
      Log.error('authWithBiometric error', error);
      if (await canTypePin().catch(() => false)) return LocalAuth.authWithPinCode();
      alert(appLabels.reveal.failed);
      return undefined;
    }
  },

  async authWithPinCode(): Promise<string | undefined> {
    try {
      return await new Promise<string | undefined>((resolve, reject) => {
        if (!navigationRef.isReady())
          reject(new Error('The navigation is not ready to ask for the PIN'));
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

  ask(): Promise<string | undefined> {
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
    // `confirmOwner` also works if the PIN behind biometrics is lost. By setting a new PIN, the user then gets a
    // working lock again.
    if (!(await AuthService.confirmOwner())) throw new Error(ERROR_MESSAGES.AUTH_FAILED);
    await walletModule.renewPasscode(await LocalAuth.setupNewPinCode());
    await store.dispatch(turnBiometricsOff());
  },
};

/** Asks before all wallets are deleted. Resolves with whether the user agreed. */
export const confirmReset = (title = appLabels.resetWallet.title): Promise<boolean> =>
  confirmByAlert({
    title,
    message: appLabels.resetWallet.message,
    cancel: appLabels.prompt.cancelBtn,
    agree: appLabels.prompt.deleteBtn,
  });

export const AuthService = {
  /**
   * Asks for the PIN, even if the app lock is off. Returns `undefined` if the user declines. If the PIN is lost, the
   * open wallets get a new random one.
   */
  async authenticate(): Promise<string | undefined> {
    const pin = await LocalAuth.ask();
    if (pin !== LOST) return pin;
    const randomPin = generateRandomPassword(PASSCODE_LENGTH);
    await walletModule.renewPasscode(randomPin, { isDrawn: true });
    return randomPin;
  },

  /**
   * Returns whether the user confirmed with the PIN or biometrics. Call it before secrets are shown or wallets deleted.
   * While the app lock is off, it returns true without a prompt, unless `isAlwaysAsked` is set. If biometrics fail and
   * the user can't type a PIN, it shows an error.
   */
  async confirmOwner({ isAlwaysAsked = false } = {}): Promise<boolean> {
    if (store.getState().auth.appLockEnabled) return (await LocalAuth.ask()) !== undefined;
    // Not `LocalAuth.ask`: while the lock is off, it asks for the PIN, which may be a random one that the user doesn't
    // know.
    return !isAlwaysAsked || (await LocalAuth.authWithBiometric()) !== undefined;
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
