import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, hexToBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import { computeAddress, SigningKey } from 'ethers';
import { z } from 'zod';

export const $half = z.string().regex(/^[0-9a-f]{64}$/);

/** The device's key share, as it is stored and backed up. */
const $deviceShare = z.object({ id: z.string(), half: $half, address: z.string() });
type DeviceShare = z.infer<typeof $deviceShare>;

/** The error doesn't quote the text, which may be a damaged key share. */
export function readShare(keystore: string): DeviceShare {
  try {
    return $deviceShare.parse(JSON.parse(keystore));
  } catch {
    throw new Error('This is not a key share');
  }
}

/**
 * Splits a key into two shares: random bits, and the XOR of these bits and the key. One share alone reveals nothing
 * about the key. `request` is for the service. The key signs it, so that nobody else can register a share of this key.
 */
export function splitKey(privateKey: string, randomBytes: (length: number) => Uint8Array) {
  const half = bytesToHex(randomBytes(32));
  const serviceShare = joinShares(privateKey.slice(2), half);
  const verifier = toVerifier(proveShare(half));
  const signature = signAs('half', privateKey, serviceShare, verifier);
  return {
    half,
    address: computeAddress(privateKey),
    request: { half: serviceShare, verifier, signature },
  };
}

export function joinKey({ half, address }: DeviceShare, serviceShare: string): string {
  const key = `0x${joinShares(half, serviceShare)}`;
  if (computeAddress(key) !== address)
    throw new Error("The service's key share belongs to another key");
  return key;
}

/** Proves to the service that the caller has the device's key share, without revealing the share. */
export const proveShare = (half: string): string => hash('holder', half);

/** The service stores this to check the proof. */
export const toVerifier = (proof: string): string => hash('verifier', proof);

type Purpose = 'half' | 'backup' | 'password';

/**
 * The digest that the whole key signs for requests that only its owner may make. It isn't the hash of a message or
 * transaction, so no dApp can get this signature.
 */
export const digestOf = (purpose: Purpose, ...parts: string[]): string =>
  `0x${hash(purpose, ...parts)}`;

export const signAs = (purpose: Purpose, privateKey: string, ...parts: string[]): string =>
  new SigningKey(privateKey).sign(digestOf(purpose, ...parts)).serialized;

const hash = (...parts: string[]): string =>
  bytesToHex(sha256(utf8ToBytes(['ziveder', ...parts].join(' '))));

function joinShares(a: string, b: string): string {
  const other = hexToBytes(b);
  return bytesToHex(hexToBytes(a).map((byte, at) => byte ^ (other[at] ?? 0)));
}
