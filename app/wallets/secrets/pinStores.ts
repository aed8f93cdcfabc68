import appLabels from 'app/design-system/labels/appLabels';
import { credentials } from 'app/platform/credentials';
import { type KeychainOptions, KeychainUtils } from './BaseKeychainStore';

const STORE_KEY = 'wallet-biometric-password';

/**
 * Stores the PIN itself in the device's credential store. Used only for biometrics, or while the app lock is off.
 * `confirmDeviceOwner` stores another text, only to raise the prompt.
 */
class PinStore {
  readonly #options: KeychainOptions;

  constructor(options: KeychainOptions) {
    this.#options = options;
  }

  get(): Promise<string | undefined> {
    return KeychainUtils.load(STORE_KEY, this.#options);
  }

  isFilled(): Promise<boolean> {
    return KeychainUtils.has(this.#options);
  }

  set(pin: string): Promise<void> {
    return KeychainUtils.save(STORE_KEY, pin, this.#options);
  }

  clear(): Promise<void> {
    return KeychainUtils.reset(STORE_KEY, this.#options);
  }

  /** Deletes an entry that is no longer needed. A failure is only logged. */
  async discard(): Promise<void> {
    await this.clear().catch(error => Log.error(`PinStore ${this.#options.service}`, error));
  }
}

/**
 * Holds the PIN for unlocking with biometrics. Reading it shows the system's prompt for biometrics or the device's
 * passcode. On Android, writing it does so, too.
 */
export const biometricPasswordStore = new PinStore({
  service: 'wallet-biometric',
  prompt: appLabels.biometricPrompt,
});

/**
 * Asks for biometrics or the device's passcode after `biometricPasswordStore` has lost the PIN. The prompt is the same
 * as for reading that store. Rejects if the user declines.
 */
export async function confirmDeviceOwner(): Promise<boolean> {
  const question = new PinStore({
    service: 'wallet-owner-question',
    prompt: appLabels.biometricPrompt,
  });
  await question.set('no PIN');
  try {
    return (await question.get()) !== undefined;
  } finally {
    await question.discard();
  }
}

/** Whether the device has a biometric sensor that is ready to use. */
export const isBiometricSupported = async (): Promise<boolean> =>
  (await credentials.getBiometryType()) !== undefined;

/** Holds the PIN while the app lock is off. Reading it raises no prompt. */
export const noAuthenStore = new PinStore({ service: 'wallet-no-authen' });
