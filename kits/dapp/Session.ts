import type { ConnectMethod, SessionType } from './vocabulary';

/** A connected dApp, with the accounts and chains that it may use. */
export interface SessionRecord {
  /** For a WalletConnect session, its topic. */
  id: string;
  type: SessionType;
  /** In lower case. The first is the active one. */
  accounts: string[];
  /** The first is the active one. */
  chainIds: number[];
  metadata: { name: string; origin: string; icons: string[] };
  connectMethod: ConnectMethod;
  /** Seconds since the epoch. */
  expiry?: number;
  /** The user can't disconnect it. */
  isWhitelisted?: boolean;
  /** Milliseconds since the epoch, like `lastActiveTime`. */
  createdAt: number;
  lastActiveTime?: number;
}

export class Session implements SessionRecord {
  readonly id: string;
  readonly type: SessionType;
  readonly accounts: string[];
  readonly chainIds: number[];
  readonly metadata: SessionRecord['metadata'];
  readonly connectMethod: ConnectMethod;
  readonly expiry?: number;
  readonly isWhitelisted?: boolean;
  readonly createdAt: number;
  readonly lastActiveTime?: number;

  constructor(record: SessionRecord) {
    this.id = record.id;
    this.type = record.type;
    this.accounts = record.accounts.map(address => address.toLowerCase());
    this.chainIds = record.chainIds;
    this.metadata = record.metadata;
    this.connectMethod = record.connectMethod;
    this.expiry = record.expiry;
    this.isWhitelisted = record.isWhitelisted;
    this.createdAt = record.createdAt;
    this.lastActiveTime = record.lastActiveTime;
  }

  getAccounts = (): string[] => this.accounts;
  getChainIds = (): number[] => this.chainIds;
  getHostname = (): string => readHost(this.metadata.origin);

  /** Whether the dApp may ask for signatures with the account. */
  mayUse = (address: string): boolean => this.accounts.includes(address.toLowerCase());

  /** Returns a changed copy. Sessions are immutable, so that a new object always means a change. */
  update = (changes: Partial<SessionRecord>): Session => new Session({ ...this, ...changes });
}

/** The host of a URL, or an empty text if the URL is invalid. */
export function readHost(url: unknown): string {
  try {
    return new URL(String(url)).hostname;
  } catch {
    return '';
  }
}

/**
 * Whether a page surely comes from its host. An attacker in the network could have changed an unencrypted page, unless
 * it comes from this device.
 */
export const isFromItsHost = (url: unknown): boolean =>
  String(url).startsWith('https://') || /(^|\.)localhost$/.test(readHost(url));

/** Such as "falcon.example" for "www.falcon.example" and for "falcon.example.". */
export const toSite = (host: string): string => host.replace(/^www\./, '').replace(/\.$/, '');

export const isSameHost = (a: string, b: string): boolean =>
  toSite(a) !== '' && toSite(a) === toSite(b);
