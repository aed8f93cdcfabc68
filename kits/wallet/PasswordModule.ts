import { bytesToHex } from '@noble/hashes/utils.js';
import { createQueue } from './createQueue';
import type { EncryptorBase } from './EncryptorBase';
import { WrongPinError } from './errors';
import type { RandomBytes, SecretStore, WalletCrypto } from './ports';

const ENTRY = 'masterSecret';
const MASTER_SECRET_BYTES = 32;
const MASTER_SECRET_FORM = /^[0-9a-f]{64}$/;

/** Six digits are soon tried out: each try has to cost. Entries with fewer rounds are renewed. */
const PIN_ROUNDS = 210_000;
const PIN_KEY_BYTES = 32;
const PIN_SALT_BYTES = 16;

/** The master secret as it is stored, with what makes the envelope's password of the PIN. */
interface StoredSecret {
  rounds: number;
  salt: string;
  envelope: string;
  /** Nobody knows the PIN. A new one writes the entry anew, and this with it. */
  isDrawn: boolean;
}

/**
 * Keeps the random master secret that the wallets are enciphered with, itself enciphered with the
 * PIN. So a new PIN is one write, whatever the number of wallets.
 */
export class PasswordModule {
  readonly #store: SecretStore;
  readonly #crypto: WalletCrypto;
  readonly #encryptor: EncryptorBase;
  readonly #randomBytes: RandomBytes;
  /** An entry is read before it is renewed: with a change in between, the new PIN would be lost. */
  readonly #inTurn = createQueue();
  #drawnPin: string | undefined;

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

  /** Like `getPassword`, but gives nothing when no PIN was ever set. */
  findPassword(pin: string): Promise<string | undefined> {
    return this.#inTurn(() => this.#open(pin));
  }

  /** Makes a new master secret under the PIN. Whatever an older one enciphered is lost. */
  createPassword(pin: string): Promise<string> {
    return this.#inTurn(async () => {
      const secret = bytesToHex(this.#randomBytes(MASTER_SECRET_BYTES));
      await this.#save(secret, pin, this.isDrawn(pin));
      return secret;
    });
  }

  /** Puts a master secret that is known under a new PIN. On a failure the one in force stays. */
  protectPassword(secret: string, newPin: string, isDrawn: boolean): Promise<void> {
    return this.#inTurn(() => this.#save(secret, newPin, isDrawn));
  }

  /** Tells beforehand that a PIN was drawn at random and that nobody knows it: its entry will say so. */
  announceDrawn(pin: string | undefined): void {
    this.#drawnPin = pin;
  }

  isDrawn(pin: string): boolean {
    return pin === this.#drawnPin;
  }

  /** Of the stored PIN. Nothing when no PIN was ever set. */
  async isPinDrawn(): Promise<boolean | undefined> {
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
    // A wrong key now and then deciphers to something: only the form tells that it isn't ours.
    if (!MASTER_SECRET_FORM.test(secret)) throw new WrongPinError();
    // Until this succeeds, the older entry opens as well.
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
