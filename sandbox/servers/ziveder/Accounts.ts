import { Refusal, type SandboxRequest } from '../../http/answers.ts';
import { Allowance } from './Allowance.ts';
import { readBearer, readToken } from './tokens.ts';

/** The service's share of a key. */
export interface ServiceShare {
  readonly address: string;
  readonly half: string;
  /** Checks a caller's proof of holding the device's share. */
  readonly verifier: string;
  /** The device's share, encrypted with the recovery password. */
  sealed?: string;
  /** Whether the key has signed since its shares were made. If so, a device certainly holds the other share. */
  hasSigned?: boolean;
}

export interface Account {
  readonly sub: string;
  readonly email: string;
  status?: 'deleting';
  /** The first wallet that was backed up. No later one replaces it. */
  address?: string;
  /** By share ID, the newest last. */
  readonly shares: Map<string, ServiceShare>;
  /** All verifiers so far. Each is accepted only once, so a replayed request can't bring back an old share. */
  readonly verifiers: Set<string>;
  readonly passwordTries: Allowance;
}

/**
 * The address of the account's wallet. Until one is backed up, it is that of the first key that has signed: any other
 * key may have reached no device, and must not block a new one.
 */
export const findAddress = ({ address, shares }: Account): string | undefined =>
  address ?? [...shares.values()].find(({ hasSigned }) => hasSigned)?.address;

/** The accounts of all users who have signed in. */
export class Accounts {
  readonly #bySub = new Map<string, Account>();
  /** The IDs of revoked sign-ins. None of their tokens is valid. */
  readonly #revoked = new Set<string>();

  clear(): void {
    this.#bySub.clear();
  }

  open(email: string): Account {
    const sub = `email|${email.toLowerCase()}`;
    const account = this.#bySub.get(sub) ?? {
      sub,
      email,
      shares: new Map(),
      verifiers: new Set(),
      passwordTries: new Allowance({ most: 10, refillMs: 24 * 60 * 60_000 }),
    };
    this.#bySub.set(sub, account);
    return account;
  }

  /** Returns the account whose access token the request carries. Throws if the token isn't valid. */
  require(request: SandboxRequest): Account {
    return this.requireByToken(readBearer(request));
  }

  requireByToken(token: string): Account {
    const { sub, jti } = readToken(token);
    const account = this.#bySub.get(sub);
    if (!account || this.isRevoked(jti)) throw new Refusal(401, 'Sign in again');
    return account;
  }

  isRevoked(signIn: string): boolean {
    return this.#revoked.has(signIn);
  }

  revoke(token: string): void {
    this.#revoked.add(readToken(token).jti);
  }
}
