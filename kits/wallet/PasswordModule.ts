import type { EncryptorBase } from './EncryptorBase';
import { WrongPinError } from './errors';
import type { RandomBytes, SecretStore } from './ports';

const ENTRY = 'masterSecret';
const MASTER_SECRET_BYTES = 32;
const MASTER_SECRET_FORM = /^[0-9a-f]{64}$/;

/**
 * Keeps the random master secret that the wallets are enciphered with, itself enciphered with the
 * PIN. So a new PIN is one write, whatever the number of wallets.
 */
export class PasswordModule {
  readonly #store: SecretStore;
  readonly #encryptor: EncryptorBase;
  readonly #randomBytes: RandomBytes;

  constructor(store: SecretStore, encryptor: EncryptorBase, randomBytes: RandomBytes) {
    this.#store = store;
    this.#encryptor = encryptor;
    this.#randomBytes = randomBytes;
  }

  /** Whether a PIN was ever set; until then there is no wrong one. */
  async hasPassword(): Promise<boolean> {
    return (await this.#store.get(ENTRY)) !== undefined;
  }

  /** The master secret, as a key of 64 hexadecimal digits. Rejects on a wrong PIN. */
  async getPassword(pin: string): Promise<string> {
    const envelope = await this.#store.get(ENTRY);
    if (!pin || envelope === undefined) throw new WrongPinError();
    const secret = await this.#withPin(pin)
      .decrypt(envelope)
      .catch(() => {
        throw new WrongPinError();
      });
    // A wrong key now and then deciphers to something: only the form tells that it isn't ours.
    if (!MASTER_SECRET_FORM.test(secret)) throw new WrongPinError();
    return secret;
  }

  /** Makes a new master secret under the PIN. Whatever an older one enciphered is lost. */
  async createPassword(pin: string): Promise<string> {
    if (!pin) throw new WrongPinError();
    const secret = toHex(this.#randomBytes(MASTER_SECRET_BYTES));
    await this.#save(secret, pin);
    return secret;
  }

  /** Moves the master secret to a new PIN; on a failure the old one stays in force. */
  async changePasscode(oldPin: string, newPin: string): Promise<void> {
    const secret = await this.getPassword(oldPin);
    if (!newPin) throw new WrongPinError();
    await this.#save(secret, newPin);
  }

  clear(): Promise<void> {
    return this.#store.clearAll();
  }

  async #save(secret: string, pin: string): Promise<void> {
    await this.#store.set(ENTRY, await this.#withPin(pin).encrypt(secret));
  }

  #withPin(pin: string): EncryptorBase {
    const encryptor = this.#encryptor.clone();
    encryptor.password = pin;
    return encryptor;
  }
}

function toHex(bytes: Uint8Array): string {
  return Array.from(bytes, byte => byte.toString(16).padStart(2, '0')).join('');
}
