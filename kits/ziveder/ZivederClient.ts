import { bytesToHex } from '@noble/hashes/utils.js';
import { MpcEvents, type MpcListener, ShareError, toMpcError, WrongPasswordError } from './errors';
import { fetchFromService, ServiceError } from './fetchFromService';
import type { PasswordPorts } from './recoveryPassword';

interface Settings extends Omit<PasswordPorts, 'evaluate'> {
  apiUrl: string;
  /** Not used: the service has no socket. */
  socketUrl: string;
}

/** The "authorization" header for an access token. */
export const buildAccessToken = (accessToken: string): string => `Bearer ${accessToken}`;

/**
 * Splits keys into two key shares, one on this device and one at the service, which sends its share for each signature.
 * `keystore` is the device's share. Calls without a `token` use the one that was set last. Timeouts are in seconds.
 * Libraries for cryptography are loaded with the first key.
 */
export class ZivederClient {
  readonly #settings: Settings;
  readonly #listeners = new Set<MpcListener>();
  #token: string | undefined;

  constructor(settings: Settings) {
    this.#settings = settings;
  }

  setAccessToken(token: string): void {
    this.#token = token;
  }

  /** Listeners get an event for each failed request for the service's key share. */
  addEventListener(listener: MpcListener): void {
    this.#listeners.add(listener);
  }

  removeEventListener(listener: MpcListener): void {
    this.#listeners.delete(listener);
  }

  /** JSON text with the `address` of the account's wallet. Rejects if there is no wallet. */
  async getCurrentUser(seconds: number, token?: string): Promise<string> {
    return JSON.stringify(await this.#fetch('GET', '/user', undefined, token, seconds));
  }

  /** Splits a new key into key shares, and returns the device's share. */
  keygenNew(token?: string): Promise<string> {
    return this.keyDistribution(`0x${bytesToHex(this.#settings.randomBytes(32))}`, token);
  }

  /** Splits an existing key into key shares, and returns the device's share. */
  async keyDistribution(privateKey: string, token?: string): Promise<string> {
    const [{ splitKey }, { $made }] = await loadKeys();
    const { half, address, request } = splitKey(privateKey, this.#settings.randomBytes);
    const { id } = $made.parse(await this.#fetch('POST', '/keys', request, token));
    return JSON.stringify({ id, half, address });
  }

  /** Creates new shares of the same key. The old ones work until the new share is backed up and has signed. */
  async keyRefresh(keystore: string, token?: string): Promise<string> {
    return this.keyDistribution(await this.#join(keystore, 'renew', token), token);
  }

  async getAddressFromKey(keystore: string): Promise<string> {
    const { readShare } = await import('./keyShares');
    return readShare(keystore).address.toLowerCase();
  }

  /**
   * The whole private key, for one signature. Don't keep it. If the share is backed up, this call ends older shares and
   * their backups.
   */
  getPrivateKey(keystore: string, token?: string): Promise<string> {
    return this.#join(keystore, 'sign', token);
  }

  /** Backs up the device's key share at the service, encrypted with the recovery password. */
  async createBackup(keystore: string, password: string, token?: string): Promise<void> {
    const [{ readShare, signAs }] = await loadKeys();
    const { deriveKey, seal } = await import('./recoveryPassword');
    const { id: shareId, address } = readShare(keystore);
    const privateKey = await this.#join(keystore, 'renew', token);
    // The key signs this request, so the service doesn't count it as an attempt to guess the password.
    const sign = (blinded: string) => signAs('password', privateKey, blinded);
    const ports = this.#passwordPorts(shareId, token, sign);
    const sealed = seal(keystore, await deriveKey(password, address, ports), ports);
    const signature = signAs('backup', privateKey, shareId, sealed);
    await this.#fetch('PUT', '/backup', { shareId, sealed, signature }, token);
  }

  /** The encrypted backup, as the service stores it. `undefined` if there is none. */
  async getBackup(seconds: number, _extra?: unknown, token?: string): Promise<string | undefined> {
    const answer = await this.#fetch('GET', '/backup', undefined, token, seconds).catch(error => {
      if (error instanceof ServiceError && error.status === 404) return undefined;
      throw error;
    });
    return answer === undefined ? undefined : JSON.stringify(answer);
  }

  /**
   * Decrypts the device's key share from a backup. Each call uses up at least one of the few attempts that the service
   * allows. Rejects with a `WrongPasswordError`, or with a `ServiceError` of status 429 after too many attempts.
   */
  async decryptData(backup: string, password: string, token?: string): Promise<string> {
    const [, { $backups }] = await loadKeys();
    const { deriveKey, unseal } = await import('./recoveryPassword');
    const keys = new Map<string, Uint8Array>();
    for (const { shareId, address, sealed } of $backups.parse(JSON.parse(backup))) {
      const ports = this.#passwordPorts(shareId, token);
      const key = keys.get(address) ?? (await deriveKey(password, address, ports));
      keys.set(address, key);
      try {
        return unseal(sealed, key);
      } catch (error) {
        if (!(error instanceof WrongPasswordError)) throw error;
      }
    }
    throw new WrongPasswordError();
  }

  /**
   * Whether the device's key share is the one in the backup. `false` without a backup. Rejects with code -1 if the
   * share was replaced: then the recovery password is a new one, too.
   */
  async isBackedUp(keystore: string, token?: string): Promise<boolean> {
    const backup = await this.getBackup(60, undefined, token).catch(error => {
      const { code, errorMessage } = toMpcError(error);
      throw new ShareError(code, errorMessage);
    });
    if (backup === undefined) return false;
    const [{ readShare }, { $backups }] = await loadKeys();
    const { id, address } = readShare(keystore);
    // The account may have backups of other wallets.
    const own = $backups.parse(JSON.parse(backup)).filter(other => other.address === address);
    if (own.length === 0) return false;
    if (own.some(({ shareId }) => shareId === id)) return true;
    throw new ShareError(-1, 'The key share of this device was replaced');
  }

  async #join(keystore: string, purpose: 'sign' | 'renew', token?: string): Promise<string> {
    const [{ joinKey, proveShare, readShare }, { $asked }] = await loadKeys();
    const share = readShare(keystore);
    const body = { proof: proveShare(share.half), purpose };
    const answer = await this.#fetch('POST', `/keys/${share.id}/half`, body, token).catch(error => {
      for (const listener of this.#listeners) listener(MpcEvents.ERROR, toMpcError(error));
      throw error;
    });
    return joinKey(share, $asked.parse(answer).half);
  }

  #passwordPorts(
    shareId: string,
    token?: string,
    sign?: (blinded: string) => string,
  ): PasswordPorts {
    const evaluate = async (blinded: string) => {
      const { $evaluated } = await import('./answers');
      const body = { shareId, blinded, signature: sign?.(blinded) };
      return $evaluated.parse(await this.#fetch('POST', '/backup/password', body, token));
    };
    return { ...this.#settings, evaluate };
  }

  #fetch(method: string, path: string, body?: unknown, token = this.#token, seconds?: number) {
    return fetchFromService(`${this.#settings.apiUrl}/v1${path}`, { method, body, token, seconds });
  }
}

const loadKeys = () => Promise.all([import('./keyShares'), import('./answers')]);
