import { bytesToHex, hexToBytes } from '@noble/hashes/utils.js';
import { cipher } from 'app/platform/cipher';
import { random } from 'app/platform/random';
import { EncryptorBase, type Sealed, type WalletCrypto } from 'kits/wallet';

// Never change these values: cloud backups and older installs contain texts that were encrypted with them.
const KEY_ROUNDS = 5000;
const KEY_BYTES = 32;
const IV_BYTES = 16;
const SALT_BYTES = 16;

/** Encrypts texts with a password. The result, an envelope, is the JSON text {cipher, iv, salt}. */
export class Encryptor extends EncryptorBase {
  /** Derives the key from the salt's base64 text, not from the bytes that it encodes. */
  async generateKey(salt: string): Promise<string> {
    if (!this.password) throw new Error('An encryptor needs a password');
    return bytesToHex(await cipher.pbkdf2(this.password, salt, KEY_ROUNDS, KEY_BYTES));
  }

  generateSalt(): string {
    return toBase64(random.getBytes(SALT_BYTES));
  }

  override async encryptWithKey(text: string, key: string): Promise<Sealed> {
    const iv = random.getBytes(IV_BYTES);
    return {
      cipher: toBase64(await cipher.encrypt(text, hexToBytes(key), iv)),
      iv: bytesToHex(iv),
    };
  }

  override decryptWithKey(sealed: Sealed, key: string): Promise<string> {
    return cipher.decrypt(fromBase64(sealed.cipher), hexToBytes(key), hexToBytes(sealed.iv));
  }

  override async encrypt(text: string): Promise<string> {
    const salt = this.generateSalt();
    const sealed = await this.encryptWithKey(text, await this.generateKey(salt));
    return JSON.stringify({ ...sealed, salt });
  }

  override async decrypt(envelope: string): Promise<string> {
    const { salt, ...sealed } = JSON.parse(envelope) as Sealed & { salt: string };
    return this.decryptWithKey(sealed, await this.generateKey(salt));
  }

  override clone(): Encryptor {
    return new Encryptor({ password: this.password });
  }
}

export const walletCrypto: WalletCrypto = {
  pbkdf2: (password, salt, iterations, keyLength) =>
    cipher.pbkdf2(password, salt, iterations, keyLength),
};

const toBase64 = (bytes: Uint8Array): string => btoa(String.fromCharCode(...bytes));

const fromBase64 = (text: string): Uint8Array =>
  Uint8Array.from(atob(text), character => character.charCodeAt(0));
