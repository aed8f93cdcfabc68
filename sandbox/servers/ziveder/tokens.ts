import { createHmac, randomBytes } from 'node:crypto';
import { z } from 'zod';
import { Refusal, type SandboxRequest } from '../../http/answers.ts';

const KEY = randomBytes(32);
const HEADER = encode({ alg: 'HS256', typ: 'JWT' });

const $claims = z.object({ sub: z.string(), email: z.string(), exp: z.number(), jti: z.string() });
type Claims = z.infer<typeof $claims>;

/** All tokens that follow from one sign-in carry its id as `jti`, so that they end together. */
export function issueToken(claims: Omit<Claims, 'exp'>, lifetimeS: number): string {
  const exp = Math.floor(Date.now() / 1000) + lifetimeS;
  const body = `${HEADER}.${encode({ ...claims, exp })}`;
  return `${body}.${sign(body)}`;
}

/** Returns the claims of a valid token. Refuses any other with 401. */
export function readToken(token: string): Claims {
  const [header, claims = '', signature] = token.split('.');
  if (signature !== sign(`${header}.${claims}`)) throw new Refusal(401, 'The token is not ours');
  const read = $claims.parse(JSON.parse(Buffer.from(claims, 'base64url').toString()));
  if (read.exp * 1000 <= Date.now()) throw new Refusal(401, 'The token has expired');
  return read;
}

export function readBearer({ headers }: SandboxRequest): string {
  return /^Bearer (\S+)$/.exec(String(headers.authorization))?.[1] ?? '';
}

function encode(value: unknown): string {
  return Buffer.from(JSON.stringify(value)).toString('base64url');
}

const sign = (text: string): string => createHmac('sha256', KEY).update(text).digest('base64url');
