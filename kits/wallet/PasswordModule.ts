import { bytesToHex } from '@noble/hashes/utils.js';
import { createQueue } from '../createQueue';
import type { EncryptorBase } from './EncryptorBase';
import { WrongPinError } from './errors';
import type { RandomBytes, SecretStore, WalletCrypto } from './ports';

const ENTRY = 'masterSecret';
const MASTER_SECRET_BYTES = 32;
const MASTER_SECRET_FORM = /^[0-9a-f]{64}$/;

/**
 * A PIN of six digits is soon brute-forced unless each try is slow. Entries with fewer rounds are encrypted anew at the
 * next right PIN.
 */
const PIN_ROUNDS = 210_000;
const PIN_KEY_BYTES = 32;
const PIN_SALT_BYTES = 16;

/** The encrypted master secret, with the PBKDF2 parameters that turn the PIN into the envelope's password. */
interface StoredSecret {
  rounds: number;
  salt: string;
  envelope: string;
  /** The PIN was generated, and the user doesn't know it. A PIN that the user chooses resets this. */
  isDrawn: boolean;
}

/**
 * Stores the random master secret that encrypts the wallets. The PIN encrypts only this secret, so a new PIN is one
 * write, whatever the number of wallets.
 */
export class PasswordModule {
  readonly #store: SecretStore;
  readonly #crypto: WalletCrypto;
  readonly #encryptor: EncryptorBase;
  readonly #randomBytes: RandomBytes;
  /** Runs one task at a time. `#open` reads the entry and may write it back: a PIN change in between would be lost. */
  readonly #inTurn = createQueue();
  #randomPin: string | undefined;

  constructor(
    store: SecretStore,
    crypto: WalletCrypto,
    encryptor: EncryptorBase,
    randomBytes: RandomBytes,
  ) {
    this.#store = store;
    this.#crypto = crypto;
    this.#encryptor = encryptor;
    this.#randomBytes = randomBytes;
  }

  /** The master secret, as a key of 64 hexadecimal digits. Rejects on a wrong PIN. */
  async getPassword(pin: string): Promise<string> {
    const secret = await this.findPassword(pin);
    if (secret === undefined) throw new WrongPinError();
    return secret;
  }

  /** Like `getPassword`, but returns `undefined` if no PIN is set. */
  findPassword(pin: string): Promise<string | undefined> {
    return this.#inTurn(() => this.#open(pin));
  }

  /** Creates a new master secret, encrypted with the PIN. All that the former secret encrypted becomes unreadable. */
  createPassword(pin: string): Promise<string> {
    return this.#inTurn(async () => {
      const secret = bytesToHex(this.#randomBytes(MASTER_SECRET_BYTES));
      await this.#save(secret, pin, this.isAnnouncedAsRandom(pin));
      return secret;
    });
  }

  /** Encrypts the existing master secret with a new PIN. If this fails, the old PIN stays valid. */
  protectPassword(secret: string, newPin: string, isDrawn: boolean): Promise<void> {
    return this.#inTurn(() => this.#save(secret, newPin, isDrawn));
  }

  /** Announces a generated PIN that the user doesn't know, so that `createPassword` marks its entry as `isDrawn`. */
  announceRandomPin(pin: string | undefined): void {
    this.#randomPin = pin;
  }

  isAnnouncedAsRandom(pin: string): boolean {
    return pin === this.#randomPin;
  }

  /** Whether the stored PIN was generated. `undefined` if no PIN is set. */
  async isPinRandom(): Promise<boolean | undefined> {
    const text = await this.#store.get(ENTRY);
    return text === undefined ? undefined : toStoredSecret(text).isDrawn;
  }

  clear(): Promise<void> {
    return this.#inTurn(() => this.#store.clearAll());
  }

  async #open(pin: string): Promise<string | undefined> {
    const text = await this.#store.get(ENTRY);
    if (text === undefined) return undefined;
    const { secret, rounds, isDrawn } = await this.#decipher(text, pin).catch(() => {
      throw new WrongPinError();
    });
    // A wrong key sometimes decrypts to garbage without an error: only the format reveals it.
    if (!MASTER_SECRET_FORM.test(secret)) throw new WrongPinError();
    // If this write fails, the old entry still works.
    if (rounds < PIN_ROUNDS) await this.#save(secret, pin, isDrawn).catch(() => undefined);
    return secret;
  }

  async #decipher(text: string, pin: string) {
    const { rounds, salt, envelope, isDrawn } = toStoredSecret(text);
    const encryptor = await this.#withPin(pin, salt, rounds);
    return { secret: await encryptor.decrypt(envelope), rounds, isDrawn };
  }

  async #save(secret: string, pin: string, isDrawn = false): Promise<void> {
    const salt = bytesToHex(this.#randomBytes(PIN_SALT_BYTES));
    const encryptor = await this.#withPin(pin, salt, PIN_ROUNDS);
    const envelope = await encryptor.encrypt(secret);
    await this.#write({ rounds: PIN_ROUNDS, salt, envelope, isDrawn });
  }

  #write(stored: StoredSecret): Promise<void> {
    return this.#store.set(ENTRY, JSON.stringify(stored));
  }

  async #withPin(pin: string, salt: string, rounds: number): Promise<EncryptorBase> {
    if (!pin) throw new WrongPinError();
    const encryptor = this.#encryptor.clone();
    const key = await this.#crypto.pbkdf2(pin, salt, rounds, PIN_KEY_BYTES, 'sha512');
    encryptor.password = bytesToHex(key);
    return encryptor;
  }
}

const toStoredSecret = (text: string): StoredSecret => ({ isDrawn: false, ...JSON.parse(text) });
