import { generateKeyPairSync, hash, sign } from 'node:crypto';

/** What the relay vouches for about the page behind a connection. */
export interface Origin {
  readonly origin: string;
  readonly isScam: boolean;
}

const { privateKey, publicKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
const expiresAt = Math.floor(Date.now() / 1000) + 7 * 24 * 3600;
const encode = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');

/** The key that proves the statements, in the form in which clients ask for it. */
export const verifyKey = { publicKey: publicKey.export({ format: 'jwk' }), expiresAt };

/** Signs a statement about where a message comes from, as WalletConnect's clients check it. */
export function attest(message: string, { origin, isScam }: Origin): string {
  const claims = { id: hash('sha256', message), exp: expiresAt, origin, isScam, isVerified: true };
  const text = `${encode({ alg: 'ES256', typ: 'JWT' })}.${encode(claims)}`;
  const signature = sign('sha256', Buffer.from(text), {
    key: privateKey,
    dsaEncoding: 'ieee-p1363',
  });
  return `${text}.${signature.toString('base64url')}`;
}
