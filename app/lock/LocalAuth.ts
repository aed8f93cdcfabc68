import { navigationRef, rootNavigate } from 'app/core/navigation/rootNavigate';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { store } from 'app/core/store/access';
import { biometricPasswordStore } from 'app/wallets/secrets/pinStores';
import { setBiometricEnabled } from 'app/wallets/state/authSlice';
import { passwordModule } from 'app/wallets/walletModule';
import { ERROR_MESSAGES } from './errorMessages';

/** Knows where the PIN comes from: the entry behind biometrics, or the person who types it. */
export const LocalAuth = {
  get isBiometricEnabled(): boolean {
    return store.getState().auth.isBiometricEnabled;
  },

  async authWithBiometric(): Promise<string | undefined> {
    try {
      return await biometricPasswordStore.get();
    } catch (error) {
      Log.error('authWithBiometric error', error);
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
          onboardingMode: OnBoardingMode.CREATE,
          onSuccess: resolve,
          onCancel: () => reject(),
        },
      });
    });
  },

  async switchToPinCode(): Promise<void> {
    if (!LocalAuth.isBiometricEnabled) return;
    const currentPin = await LocalAuth.authWithBiometric();
    if (!currentPin) throw new Error(ERROR_MESSAGES.AUTH_FAILED);
    const newPin = await LocalAuth.setupNewPinCode();
    await passwordModule.changePasscode(currentPin, newPin);
    // From here on the entry holds a PIN that opens nothing: the lock must not ask for it again,
    // whether or not the entry can be removed.
    store.dispatch(setBiometricEnabled(false));
    await biometricPasswordStore
      .clear()
      .catch(error => Log.error('switchToPinCode - biometric entry', error));
  },
};
