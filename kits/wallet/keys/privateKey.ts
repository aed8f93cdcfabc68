import { InvalidSecretError } from '../errors';

const KEY_FORM = /^(0x)?([0-9a-fA-F]{64})$/;

export type KeyPair = { address: string; privateKey: string };

/** The order of the secp256k1 curve. A private key is a number above 0 and below this. */
export const CURVE_ORDER = 0xfffffffffffffffffffffffffffffffebaaedce6af48a03bbfd25e8cd0364141n;

/** Whether `toKeyPair` accepts the text. */
export function isValidPrivateKey(text: string): boolean {
  const digits = KEY_FORM.exec(text.trim())?.[2];
  if (!digits) return false;
  const key = BigInt(`0x${digits}`);
  return key > 0n && key < CURVE_ORDER;
}

/** Reads a private key, with or without "0x", and refuses one that lies outside the curve. */
export async function toKeyPair(text: string): Promise<KeyPair> {
  const digits = KEY_FORM.exec(text.trim())?.[2];
  if (!digits) throw new InvalidSecretError('This is not a private key');
  if (!isValidPrivateKey(digits))
    throw new InvalidSecretError('This private key is outside the curve');
  const privateKey = `0x${digits.toLowerCase()}`;
  const { computeAddress } = await import('ethers');
  return { address: computeAddress(privateKey).toLowerCase(), privateKey };
}
