export type BiometryType = 'Fingerprint' | 'TouchID' | 'Face' | 'FaceID';

export interface Credential {
  account: string;
  text: string;
}

/** What the system says when it asks for a finger, a face or the device's passcode. */
export interface CredentialPrompt {
  title: string;
  subtitle?: string;
  cancel: string;
}

export interface CredentialOptions {
  /** Guards the entry: it is released only after this prompt. Give it on every call for the entry. */
  prompt?: CredentialPrompt;
}

/** Stands for the service of a credential that an older version of the app stored without a name. */
export const NO_SERVICE = '';

/**
 * The device's secure store, with one credential for each service name. Entries can be read only
 * while the device is unlocked and never move to another device.
 */
export interface Credentials {
  /**
   * Rejects with the system's message when the prompt is refused, fails or is locked out. A guarded
   * entry that the device has lost the key to reads like one that is missing.
   */
  get(service: string, options?: CredentialOptions): Promise<Credential | undefined>;
  /** Whether the entry is there. Raises no prompt. */
  has(service: string): Promise<boolean>;
  set(service: string, credential: Credential, options?: CredentialOptions): Promise<void>;
  remove(service: string): Promise<void>;
  /** The kind of sensor that is ready to use, or nothing without one or without enrolled people. */
  getBiometryType(): Promise<BiometryType | undefined>;
}
