import { InvalidSecretError } from '../errors';

const KEY_FORM = /^(0x)?([0-9a-fA-F]{64})$/;

export type KeyPair = { address: string; privateKey: string };

/** Reads a private key, with or without "0x", and refuses one that lies outside the curve. */
export async function toKeyPair(text: string): Promise<KeyPair> {
  const digits = KEY_FORM.exec(text.trim())?.[2];
  if (!digits) throw new InvalidSecretError('This is not a private key');
  const privateKey = `0x${digits.toLowerCase()}`;
  const { computeAddress } = await import('ethers');
  try {
    return { address: computeAddress(privateKey).toLowerCase(), privateKey };
  } catch {
    // The library's error would carry the key.
    throw new InvalidSecretError('This private key is outside the curve');
  }
}
