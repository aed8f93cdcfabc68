/** Cipher text under a key that is kept elsewhere. */
export type Sealed = { cipher: string; iv: string };

/** A password-based cipher, built on what the platform offers. */
export abstract class EncryptorBase {
  password: string | undefined;

  constructor({ password }: { password?: string } = {}) {
    this.password = password;
  }

  /** An envelope that holds all but the password. */
  abstract encrypt(text: string): Promise<string>;
  /** Rejects when the password doesn't fit, but for a rare wrong one that yields other text. */
  abstract decrypt(envelope: string): Promise<string>;
  /** Enciphers with a ready key of 64 hexadecimal digits: no key derivation. */
  abstract encryptWithKey(text: string, key: string): Promise<Sealed>;
  abstract decryptWithKey(sealed: Sealed, key: string): Promise<string>;
  abstract clone(): EncryptorBase;
}
