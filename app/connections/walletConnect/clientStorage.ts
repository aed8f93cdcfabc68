import { keyValueStore } from 'app/platform/keyValueStore';
import { BaseKeychainStore } from 'app/wallets/secrets/BaseKeychainStore';
import { safeJsonStringify } from './safeJson';

/**
 * The device's keychain, for the keys that the client shares with dApps. With these keys, anyone could read the
 * messages and act as the wallet.
 */
const secrets = new BaseKeychainStore('walletconnect-keys', { service: 'walletconnect-keys' });
const isSecret = (key: string) => key.endsWith('//keychain');

const PREFIX = 'walletconnect:';
const plain = {
  get: (key: string) => keyValueStore.get(PREFIX + key),
  set: (key: string, text: string) => keyValueStore.set(PREFIX + key, text),
  clear: (key: string) => keyValueStore.remove(PREFIX + key),
  async getKeys() {
    const own = (await keyValueStore.keys()).filter(key => key.startsWith(PREFIX));
    return own.map(key => key.slice(PREFIX.length));
  },
};

const storeOf = (key: string) => (isSecret(key) ? secrets : plain);

async function getItem<T>(key: string): Promise<T | undefined> {
  const text = await storeOf(key).get(key);
  try {
    return text === undefined ? undefined : JSON.parse(text);
  } catch (error) {
    // A damaged entry mustn't keep the client from ever starting again.
    Log.error('clientStorage', error);
    return undefined;
  }
}

interface Asked {
  request: { method: string };
  response?: unknown;
}

/** In characters. Only a dApp that wants to fill the device's storage sends a method or an ID of this length. */
const LONGEST_RECORD = 1000;

/**
 * Leaves out the content of messages, requests and signatures. By default the client stores it for a month, which could
 * fill the device's storage. After a restart it only needs to know that a message or an answer existed.
 */
function toRemembered(key: string, value: unknown): unknown {
  if (key.endsWith('//history')) {
    return (value as Asked[])
      .map(record => ({
        ...record,
        request: { method: record.request.method },
        response: record.response && {},
      }))
      .filter(record => safeJsonStringify(record).length <= LONGEST_RECORD);
  }
  if (key.endsWith('//messages')) {
    const topics = Object.entries(value as Record<string, object>);
    return Object.fromEntries(
      topics.map(([topic, texts]) => [
        topic,
        Object.fromEntries(Object.keys(texts).map(hash => [hash, ''])),
      ]),
    );
  }
  // Pending sign-ins. The client doesn't emit them again after a restart, but would keep them until they expire, which
  // may be never.
  if (key.endsWith('//requests')) return [];
  if (key.endsWith('//session')) {
    return (value as object[]).map(session => ({ ...session, authentication: undefined }));
  }
  return value;
}

/**
 * In characters. A longer entry of messages is stored empty: anyone can send messages that the client can't read, and it
 * keeps them. If an entry can't be written, the client drops each new message.
 */
const LONGEST_MESSAGE_ENTRY = 500_000;

const getKeys = async () => [...(await plain.getKeys()), ...(await secrets.getKeys())];

/** Where the WalletConnect client keeps what it needs after a restart. */
export const clientStorage = {
  getKeys,
  getEntries: async <T>() =>
    Promise.all((await getKeys()).map(async key => [key, await getItem(key)] as [string, T])),
  getItem,
  async setItem<T>(key: string, value: T) {
    const text = safeJsonStringify(toRemembered(key, value));
    const isTooLong = key.includes('//messages') && text.length > LONGEST_MESSAGE_ENTRY;
    await storeOf(key).set(key, isTooLong ? '{}' : text);
  },
  removeItem: async (key: string) => storeOf(key).clear(key),
};

export async function clearClientStorage(): Promise<void> {
  await secrets.clearAll();
  for (const key of await plain.getKeys()) await plain.clear(key);
}
