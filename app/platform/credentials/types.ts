export type BiometryType = 'Fingerprint' | 'TouchID' | 'Face' | 'FaceID';

export interface Credential {
  account: string;
  text: string;
}

/** The texts of the system's prompt for a fingerprint, a face or the device's passcode. */
export interface CredentialPrompt {
  title: string;
  subtitle?: string;
  cancel: string;
}

export interface CredentialOptions {
  /** Guards the entry: it can be read only after this prompt. Pass the prompt with every call for this entry. */
  prompt?: CredentialPrompt;
}

/** The service of a credential that an older version of the app stored without a service name. */
export const NO_SERVICE = '';

/**
 * The device's secure store, with one credential for each service name. Entries can be read only
 * while the device is unlocked and never move to another device.
 */
export interface Credentials {
  /**
   * Rejects with the system's error if the prompt is cancelled, fails or is locked out. Returns `undefined` for a
   * guarded entry whose key the device has lost.
   */
  get(service: string, options?: CredentialOptions): Promise<Credential | undefined>;
  /** Whether the entry is there. Raises no prompt. */
  has(service: string): Promise<boolean>;
  set(service: string, credential: Credential, options?: CredentialOptions): Promise<void>;
  remove(service: string): Promise<void>;
  /** `undefined` without a sensor, or if no fingerprint or face is enrolled. */
  getBiometryType(): Promise<BiometryType | undefined>;
  /** Whether the prompt accepts the device's passcode as well as biometrics. */
  canAskForEither(): boolean;
}
