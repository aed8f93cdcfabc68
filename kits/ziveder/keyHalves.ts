import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, hexToBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import { computeAddress, SigningKey } from 'ethers';
import { z } from 'zod';

export const $half = z.string().regex(/^[0-9a-f]{64}$/);

/** The device's half of a key, as it is kept and backed up. */
const $deviceShare = z.object({ id: z.string(), half: $half, address: z.string() });
type DeviceShare = z.infer<typeof $deviceShare>;

/** Tells nothing of a text that is none: it may be a damaged half. */
export function readShare(keystore: string): DeviceShare {
  try {
    return $deviceShare.parse(JSON.parse(keystore));
  } catch {
    throw new Error('This is no half of a key');
  }
}

/**
 * Cuts a key in two: random bits, and what they give joined with the key. One half alone says nothing about
 * the key. `request` is what the service gets, signed by the key, so that nobody else brings a half of it.
 */
export function cutKey(privateKey: string, randomBytes: (length: number) => Uint8Array) {
  const half = bytesToHex(randomBytes(32));
  const serviceHalf = joinHalves(privateKey.slice(2), half);
  const verifier = toVerifier(proveHalf(half));
  const signature = signAs('half', privateKey, serviceHalf, verifier);
  return {
    half,
    address: computeAddress(privateKey),
    request: { half: serviceHalf, verifier, signature },
  };
}

/** The key of a device's half and the service's. */
export function joinKey({ half, address }: DeviceShare, serviceHalf: string): string {
  const key = `0x${joinHalves(half, serviceHalf)}`;
  if (computeAddress(key) !== address) throw new Error('The service gave half of another key');
  return key;
}

/** Shows the service that its asker holds the device's half, without telling it. */
export const proveHalf = (half: string): string => hash('holder', half);

/** What the service keeps to check that proof. */
export const toVerifier = (proof: string): string => hash('verifier', proof);

type Purpose = 'half' | 'backup' | 'password';

/**
 * What the whole key signs, so that the service does what only the key's owner may ask for. It is no hash of
 * a message or transaction: no dApp can get this signature.
 */
export const digestOf = (purpose: Purpose, ...parts: string[]): string =>
  `0x${hash(purpose, ...parts)}`;

export const signAs = (purpose: Purpose, privateKey: string, ...parts: string[]): string =>
  new SigningKey(privateKey).sign(digestOf(purpose, ...parts)).serialized;

const hash = (...parts: string[]): string =>
  bytesToHex(sha256(utf8ToBytes(['ziveder', ...parts].join(' '))));

function joinHalves(a: string, b: string): string {
  const other = hexToBytes(b);
  return bytesToHex(hexToBytes(a).map((byte, at) => byte ^ (other[at] ?? 0)));
}
