import { credentials } from 'app/platform/credentials';
import type { CredentialOptions } from 'app/platform/credentials/types';
import { createQueue } from 'kits/createQueue';
import type { SecretStore } from 'kits/wallet';

export type KeychainOptions = CredentialOptions & { service: string };

/**
 * Stores one text per service name. `load` returns it only if `storeKey` is the one it was saved with. Entries stay on
 * this device and can be read only while it is unlocked.
 */
export const KeychainUtils = {
  async save(storeKey: string, value: unknown, { service, ...options }: KeychainOptions) {
    const text = typeof value === 'string' ? value : JSON.stringify(value);
    await credentials.set(service, { account: storeKey, text }, options);
  },

  async load(
    storeKey: string,
    { service, ...options }: KeychainOptions,
  ): Promise<string | undefined> {
    const credential = await credentials.get(service, options);
    return credential?.account === storeKey ? credential.text : undefined;
  },

  /** Whether the service has an entry. Raises no prompt. */
  has: ({ service }: KeychainOptions): Promise<boolean> => credentials.has(service),

  async reset(_storeKey: string, { service }: KeychainOptions) {
    await credentials.remove(service);
  },
};

/** A map of texts in one credential entry. */
export class BaseKeychainStore implements SecretStore {
  readonly #storeKey: string;
  readonly #options: KeychainOptions;
  /** One change at a time: each rewrites the whole map, so two at once would lose one. */
  readonly #inTurn = createQueue();

  constructor(storeKey: string, options: KeychainOptions) {
    this.#storeKey = storeKey;
    this.#options = options;
  }

  async readData(): Promise<Record<string, string>> {
    const text = await KeychainUtils.load(this.#storeKey, this.#options);
    return text ? JSON.parse(text) : {};
  }

  async get(key: string): Promise<string | undefined> {
    return (await this.readData())[key];
  }

  async getValues(): Promise<string[]> {
    return Object.values(await this.readData());
  }

  async getKeys(): Promise<string[]> {
    return Object.keys(await this.readData());
  }

  set(key: string, value: string): Promise<void> {
    return this.#inTurn(async () => {
      const data = { ...(await this.readData()), [key]: value };
      await KeychainUtils.save(this.#storeKey, data, this.#options);
    });
  }

  clear(key: string): Promise<void> {
    return this.#inTurn(async () => {
      const { [key]: _cleared, ...data } = await this.readData();
      await KeychainUtils.save(this.#storeKey, data, this.#options);
    });
  }

  clearAll(): Promise<void> {
    return this.#inTurn(() => KeychainUtils.reset(this.#storeKey, this.#options));
  }
}

export const passwordStore = new BaseKeychainStore('wallet-password', {
  service: 'wallet-password',
});
export const walletStore = new BaseKeychainStore('wallet-account', { service: 'wallet-account' });
