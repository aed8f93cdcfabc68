import { Refusal, type SandboxRequest } from '../../http/answers.ts';
import { Allowance } from './Allowance.ts';
import { readBearer, readToken } from './tokens.ts';

/** The service's half of a key. */
export interface ServiceShare {
  readonly address: string;
  readonly half: string;
  /** Tells who holds the other half. */
  readonly verifier: string;
  /** The other half, enciphered with the recovery password. */
  sealed?: string;
  /** Whether the key has been whole for a signature: then a device surely holds the other half. */
  hasSigned?: boolean;
}

export interface Account {
  readonly sub: string;
  readonly email: string;
  status?: 'deleting';
  /** The wallet that was backed up first: no later one takes its place. */
  address?: string;
  /** By the ids of the devices' halves, the newest last. */
  readonly shares: Map<string, ServiceShare>;
  /** Every half is taken once: a request that was overheard brings no old one back. */
  readonly verifiers: Set<string>;
  readonly passwordTries: Allowance;
}

/**
 * The account's wallet; until one is backed up, the first that has signed. Any other key may have reached no
 * device: it must not stand in the way of a new one.
 */
export const findAddress = ({ address, shares }: Account): string | undefined =>
  address ?? [...shares.values()].find(({ hasSigned }) => hasSigned)?.address;

/** Everybody who has signed in. */
export class Accounts {
  readonly #bySub = new Map<string, Account>();
  /** Sign-ins that are over, with all their tokens. */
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

  /** The account that a request is made for. */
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
