/*
 * Encrypts texts with AES-256-CBC, under a key that PBKDF2 stretches from the password. `encrypt`
 * puts the salt into the envelope, so that `decrypt` can derive the same key again; both leave the
 * cipher itself to the methods that take a finished key. No key is cached, so each `encrypt` or
 * `decrypt` adds one to the shared count of derivations.
 */
import { createCipheriv, createDecipheriv, pbkdf2, randomBytes } from 'node:crypto';
import { promisify } from 'node:util';
import { EncryptorBase, type Sealed } from '../EncryptorBase';
import type { WalletCrypto } from '../ports';

export const nodeCrypto: WalletCrypto = {
  pbkdf2: (...asked) => {
    // The class is declared further down. That works because this runs only when called, after the
    // module has loaded.
    NodeEncryptor.keyDerivations += 1;
    return promisify(pbkdf2)(...asked);
  },
};

/** Replaces the app's encryptor in tests. It uses the crypto functions of Node.js. */
export class NodeEncryptor extends EncryptorBase {
  /** Number of key derivations, including direct calls of `nodeCrypto`. */
  static keyDerivations = 0;

  override async encrypt(text: string): Promise<string> {
    // The salt is used as base64 text and never decoded, so both directions must pass it on
    // unchanged.
    const salt = randomBytes(16).toString('base64');
    return JSON.stringify({ ...(await this.encryptWithKey(text, await this.#key(salt))), salt });
  }

  override async decrypt(envelope: string): Promise<string> {
    const { salt, ...sealed } = JSON.parse(envelope);
    return this.decryptWithKey(sealed, await this.#key(salt));
  }

  override async encryptWithKey(text: string, key: string): Promise<Sealed> {
    const iv = randomBytes(16);
    // The key must be 64 hex digits, the 32 bytes that AES-256 takes.
    const cipher = createCipheriv('aes-256-cbc', Buffer.from(key, 'hex'), iv);
    const bytes = Buffer.concat([cipher.update(text, 'utf8'), cipher.final()]);
    return { cipher: bytes.toString('base64'), iv: iv.toString('hex') };
  }

  override async decryptWithKey({ cipher, iv }: Sealed, key: string): Promise<string> {
    const decipher = createDecipheriv(
      'aes-256-cbc',
      Buffer.from(key, 'hex'),
      Buffer.from(iv, 'hex'),
    );
    // `final` checks the padding. With a wrong key it usually throws here.
    return decipher.update(cipher, 'base64', 'utf8') + decipher.final('utf8');
  }

  override clone(): NodeEncryptor {
    return new NodeEncryptor({ password: this.password });
  }

  async #key(salt: string): Promise<string> {
    const key = await nodeCrypto.pbkdf2(this.password ?? '', salt, 5000, 32, 'sha512');
    return Buffer.from(key).toString('hex');
  }
}
