import { credentials } from 'app/platform/credentials';
import type { CredentialOptions } from 'app/platform/credentials/types';

export type KeychainOptions = CredentialOptions & { service: string };

/**
 * One text for each service name. An entry counts only when its account name matches too.
 * Every entry stays on this device and can be read only while it is unlocked.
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
