import type { EncryptorBase, Sealed } from './EncryptorBase';
import { LockedError } from './errors';

/** Holds the master secret while the wallets are unlocked, and encrypts with it. */
export class Vault {
  readonly #encryptor: EncryptorBase;
  #key: string | undefined;

  constructor(encryptor: EncryptorBase) {
    this.#encryptor = encryptor;
  }

  get isOpen(): boolean {
    return this.#key !== undefined;
  }

  open(masterSecret: string): void {
    this.#key = masterSecret;
  }

  close(): void {
    this.#key = undefined;
  }

  /** Throws while locked. */
  get masterSecret(): string {
    return this.#requireKey();
  }

  /** Rejects while locked, like `unseal`. */
  async seal(text: string): Promise<Sealed> {
    return this.#encryptor.encryptWithKey(text, this.#requireKey());
  }

  async unseal(sealed: Sealed): Promise<string> {
    return this.#encryptor.decryptWithKey(sealed, this.#requireKey());
  }

  #requireKey(): string {
    if (this.#key === undefined) throw new LockedError();
    return this.#key;
  }
}
