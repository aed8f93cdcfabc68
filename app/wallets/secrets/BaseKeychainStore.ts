import { createQueue, type SecretStore } from 'kits/wallet';
import { type KeychainOptions, KeychainUtils } from './KeychainUtils';

/** A map of texts in one credential entry. */
export class BaseKeychainStore implements SecretStore {
  readonly #storeKey: string;
  readonly #options: KeychainOptions;
  /** A change rewrites the whole map, so that two at a time would lose one. */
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
