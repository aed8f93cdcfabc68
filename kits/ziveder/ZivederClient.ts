import { bytesToHex } from '@noble/hashes/utils.js';
import { askService, ServiceError } from './askService';
import { MpcEvents, type MpcListener, ShareError, toMpcError, WrongPasswordError } from './errors';
import type { PasswordPorts } from './recoveryPassword';

interface Settings extends Omit<PasswordPorts, 'evaluate'> {
  apiUrl: string;
  /** For a service that speaks over a socket. This one doesn't, and nothing dials it. */
  socketUrl: string;
}

/** The form in which the service takes the access token of a sign-in. */
export const buildAccessToken = (accessToken: string): string => `Bearer ${accessToken}`;

/**
 * Keeps a key in two halves, one on this device and one at the service, which hands its own over for each
 * signature. `keystore` is the device's half. A call without a token goes out with the one that was set
 * last. Time-outs are in seconds. What computes is loaded with the first key.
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

  /** Listeners hear why a half couldn't be had, whoever asked for it. */
  addEventListener(listener: MpcListener): void {
    this.#listeners.add(listener);
  }

  removeEventListener(listener: MpcListener): void {
    this.#listeners.delete(listener);
  }

  /** JSON text with the `address` of the account's wallet; rejects without one. */
  async getCurrentUser(seconds: number, token?: string): Promise<string> {
    return JSON.stringify(await this.#ask('GET', '/user', undefined, token, seconds));
  }

  /** Halves of a new key. */
  keygenNew(token?: string): Promise<string> {
    return this.keyDistribution(`0x${bytesToHex(this.#settings.randomBytes(32))}`, token);
  }

  /** Halves of a key that exists already. */
  async keyDistribution(privateKey: string, token?: string): Promise<string> {
    const [{ cutKey }, { $made }] = await loadKeys();
    const { half, address, request } = cutKey(privateKey, this.#settings.randomBytes);
    const { id } = $made.parse(await this.#ask('POST', '/keys', request, token));
    return JSON.stringify({ id, half, address });
  }

  /** New halves of the same key. The old ones work until the new one is backed up and has signed. */
  async keyRefresh(keystore: string, token?: string): Promise<string> {
    return this.keyDistribution(await this.#join(keystore, 'renew', token), token);
  }

  async getAddressFromKey(keystore: string): Promise<string> {
    const { readShare } = await import('./keyHalves');
    return readShare(keystore).address.toLowerCase();
  }

  /** The whole key, for one signature: to be forgotten at once. It ends older halves and their backups. */
  getPrivateKey(keystore: string, token?: string): Promise<string> {
    return this.#join(keystore, 'sign', token);
  }

  /** Leaves the device's half at the service, enciphered with the recovery password. */
  async createBackup(keystore: string, password: string, token?: string): Promise<void> {
    const [{ readShare, signAs }] = await loadKeys();
    const { deriveKey, seal } = await import('./recoveryPassword');
    const { id: shareId, address } = readShare(keystore);
    const privateKey = await this.#join(keystore, 'renew', token);
    // Who has the key has nothing to guess: what it signs isn't counted as a try.
    const sign = (blinded: string) => signAs('password', privateKey, blinded);
    const ports = this.#passwordPorts(shareId, token, sign);
    const sealed = seal(keystore, await deriveKey(password, address, ports), ports);
    const signature = signAs('backup', privateKey, shareId, sealed);
    await this.#ask('PUT', '/backup', { shareId, sealed, signature }, token);
  }

  /** The backup as the service keeps it, or nothing when there is none. */
  async getBackup(seconds: number, _extra?: unknown, token?: string): Promise<string | undefined> {
    const answer = await this.#ask('GET', '/backup', undefined, token, seconds).catch(error => {
      if (error instanceof ServiceError && error.status === 404) return undefined;
      throw error;
    });
    return answer === undefined ? undefined : JSON.stringify(answer);
  }

  /**
   * The device's half from a backup. Rejects with a `WrongPasswordError`, and with a `ServiceError` of status
   * 429 after too many tries: each call is one of the few that the service allows.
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
   * Whether the device's half is still the one that is backed up; false without any backup. New halves always
   * come with a new password: for a replaced one this rejects with code -1, and no password is tried.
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
    throw new ShareError(-1, 'The half of this device was replaced');
  }

  async #join(keystore: string, purpose: 'sign' | 'renew', token?: string): Promise<string> {
    const [{ joinKey, proveHalf, readShare }, { $asked }] = await loadKeys();
    const share = readShare(keystore);
    const body = { proof: proveHalf(share.half), purpose };
    const answer = await this.#ask('POST', `/keys/${share.id}/half`, body, token).catch(error => {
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
      return $evaluated.parse(await this.#ask('POST', '/backup/password', body, token));
    };
    return { ...this.#settings, evaluate };
  }

  #ask(method: string, path: string, body?: unknown, token = this.#token, seconds?: number) {
    return askService(`${this.#settings.apiUrl}/v1${path}`, { method, body, token, seconds });
  }
}

const loadKeys = () => Promise.all([import('./keyHalves'), import('./answers')]);
