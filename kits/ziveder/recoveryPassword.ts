import { gcm } from '@noble/ciphers/aes.js';
import { ristretto255_oprf } from '@noble/curves/ed25519.js';
import { bytesToHex, concatBytes, hexToBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import { WrongPasswordError } from './errors';

const NONCE_BYTES = 12;
const KEY_BYTES = 32;
/** Must never change: backups don't store it. */
const KEY_ROUNDS = 210_000;

export interface PasswordPorts {
  randomBytes(length: number): Uint8Array;
  /** PBKDF2 with HMAC-SHA-512; the length is in bytes. */
  pbkdf2(
    password: string,
    salt: string,
    rounds: number,
    length: number,
    digest: 'sha512',
  ): Promise<Uint8Array>;
  /** Belongs to the secret with which the service answers `evaluate`. This public key is built into the app. */
  passwordKey: string;
  /** The service's part in each password attempt. The service can count the attempts, but can't read the password. */
  evaluate(blinded: string): Promise<{ evaluated: string; proof: string }>;
}

/** Encrypts a key share with a key from `deriveKey`. */
export function seal(
  share: string,
  key: Uint8Array,
  { randomBytes }: Pick<PasswordPorts, 'randomBytes'>,
): string {
  const nonce = randomBytes(NONCE_BYTES);
  return bytesToHex(concatBytes(nonce, gcm(key, nonce).encrypt(utf8ToBytes(share))));
}

export function unseal(sealed: string, key: Uint8Array): string {
  const bytes = hexToBytes(sealed);
  try {
    const opened = gcm(key, bytes.subarray(0, NONCE_BYTES)).decrypt(bytes.subarray(NONCE_BYTES));
    return new TextDecoder().decode(opened);
  } catch {
    throw new WrongPasswordError();
  }
}

/**
 * Derives the key for one address from a password. Each attempt needs the service, so nobody can brute-force the
 * password offline.
 */
export async function deriveKey(
  password: string,
  address: string,
  ports: PasswordPorts,
): Promise<Uint8Array> {
  // Keyboards may encode the same letter in different ways.
  const text = password.normalize('NFKC');
  const input = utf8ToBytes(text);
  const blindStep = ristretto255_oprf.poprf(utf8ToBytes(address));
  const own = blindStep.blind(input, hexToBytes(ports.passwordKey), (length = KEY_BYTES) =>
    ports.randomBytes(length),
  );
  const { evaluated, proof } = await ports.evaluate(bytesToHex(own.blinded));
  // Throws if the service used another secret than the one of `passwordKey`: with that one, passwords could be guessed
  // offline.
  const salt = blindStep.finalize(
    input,
    own.blind,
    hexToBytes(evaluated),
    own.blinded,
    hexToBytes(proof),
    own.tweakedKey,
  );
  return ports.pbkdf2(text, bytesToHex(salt), KEY_ROUNDS, KEY_BYTES, 'sha512');
}
