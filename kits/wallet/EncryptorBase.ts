/** Encrypted text and its IV. The key is kept elsewhere. */
export type Sealed = { cipher: string; iv: string };

/** A password-based cipher. Subclasses call the platform's crypto functions. */
export abstract class EncryptorBase {
  password: string | undefined;

  constructor({ password }: { password?: string } = {}) {
    this.password = password;
  }

  /** Returns an envelope with all that decryption needs, except the password. */
  abstract encrypt(text: string): Promise<string>;
  /** Rejects on a wrong password. In rare cases a wrong password decrypts to garbage instead: check the result. */
  abstract decrypt(envelope: string): Promise<string>;
  /** Encrypts with a key of 64 hexadecimal digits, without key derivation. */
  abstract encryptWithKey(text: string, key: string): Promise<Sealed>;
  abstract decryptWithKey(sealed: Sealed, key: string): Promise<string>;
  abstract clone(): EncryptorBase;
}
