import { generateKeyPairSync, hash, sign } from 'node:crypto';

/** What the relay attests about the dApp behind a connection. */
export interface Origin {
  readonly origin: string;
  readonly isScam: boolean;
}

const { privateKey, publicKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
const expiresAt = Math.floor(Date.now() / 1000) + 7 * 24 * 3600;
const encode = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');

/** The public key that verifies attestations, in the format that clients fetch. */
export const verifyKey = { publicKey: publicKey.export({ format: 'jwk' }), expiresAt };

/** Signs an attestation of a message's origin, in the format that WalletConnect's clients verify. */
export function attest(message: string, { origin, isScam }: Origin): string {
  const claims = { id: hash('sha256', message), exp: expiresAt, origin, isScam, isVerified: true };
  const text = `${encode({ alg: 'ES256', typ: 'JWT' })}.${encode(claims)}`;
  const signature = sign('sha256', Buffer.from(text), {
    key: privateKey,
    dsaEncoding: 'ieee-p1363',
  });
  return `${text}.${signature.toString('base64url')}`;
}
