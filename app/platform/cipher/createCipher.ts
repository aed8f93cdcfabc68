import type { Cipher } from './types';

const AES = 'AES-CBC';
const PBKDF2 = 'PBKDF2';

/** Creates the cipher from the Web Crypto API, which phones and browsers get from different places. */
export function createCipher(subtle: () => SubtleCrypto): Cipher {
  const importKey = (key: Uint8Array, name: string, usage: KeyUsage) =>
    subtle().importKey('raw', toBuffer(key), name, false, [usage]);
  return {
    pbkdf2: async (password, salt, iterations, length) => {
      const key = await importKey(new TextEncoder().encode(password), PBKDF2, 'deriveBits');
      const bits = await subtle().deriveBits(
        {
          name: PBKDF2,
          hash: 'SHA-512',
          salt: toBuffer(new TextEncoder().encode(salt)),
          iterations,
        },
        key,
        length * 8,
      );
      return new Uint8Array(bits);
    },
    encrypt: async (text, key, iv) => {
      const aesKey = await importKey(key, AES, 'encrypt');
      const algorithm = { name: AES, iv: toBuffer(iv) };
      const bytes = toBuffer(new TextEncoder().encode(text));
      return new Uint8Array(await subtle().encrypt(algorithm, aesKey, bytes));
    },
    decrypt: async (bytes, key, iv) => {
      const aesKey = await importKey(key, AES, 'decrypt');
      const algorithm = { name: AES, iv: toBuffer(iv) };
      const plain = await subtle().decrypt(algorithm, aesKey, toBuffer(bytes));
      return new TextDecoder().decode(plain);
    },
  };
}

/** Copies the bytes into an `ArrayBuffer` of their own, as the types of Web Crypto require. */
const toBuffer = (bytes: Uint8Array): Uint8Array<ArrayBuffer> => new Uint8Array(bytes);
