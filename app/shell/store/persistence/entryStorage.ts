import { walletReset } from 'app/core/store/walletEvents';
import type { KeyValueStore } from 'app/platform/keyValueStore/types';
import { call, takeEvery } from 'redux-saga/effects';

const COPY_MARK = ':unreadable:';

interface Unwritten {
  text: string;
  isRefused: boolean;
}

/**
 * The key-value store for persisted entries. Never loses an entry that is unreadable: if reading fails, the entry isn't
 * overwritten until the next start. If its text is damaged, a copy is made first.
 */
export class EntryStorage {
  readonly store: KeyValueStore;
  private readonly leftAlone = new Set<string>();
  /** The newest text of each entry that isn't written to the device yet. */
  private readonly unwritten = new Map<string, Unwritten>();

  constructor(store: KeyValueStore) {
    this.store = store;
  }

  async getItem(key: string): Promise<string | null> {
    try {
      return (await this.store.get(key)) ?? null;
    } catch (cause) {
      this.leaveAlone(key);
      throw cause;
    }
  }

  async setItem(key: string, text: string): Promise<void> {
    if (this.leftAlone.has(key)) return;
    await this.write(key, text);
    await this.writeRefused();
  }

  /**
   * Retries writes that a full device has refused. Otherwise they would wait until their entry changes again. Rejects
   * if a write fails again.
   */
  async writeRefused(): Promise<void> {
    const refused = [...this.unwritten].filter(([, { isRefused }]) => isRefused);
    await Promise.all(refused.map(([key, { text }]) => this.write(key, text)));
  }

  private async write(key: string, text: string): Promise<void> {
    const entry = { text, isRefused: false };
    this.unwritten.set(key, entry);
    try {
      await this.store.set(key, text);
    } catch (cause) {
      entry.isRefused = true;
      throw cause;
    }
    if (this.unwritten.get(key) === entry) this.unwritten.delete(key);
  }

  removeItem(key: string): Promise<void> {
    return this.store.remove(key);
  }

  leaveAlone(key: string): void {
    this.leftAlone.add(key);
  }

  async putAside(key: string, text: string): Promise<void> {
    try {
      await this.store.set(`${key}${COPY_MARK}${Date.now()}`, text);
    } catch (cause) {
      this.leaveAlone(key);
      throw cause;
    }
  }

  /**
   * Deletes copies of damaged entries, and forgets writes that failed. After a wallet reset, no data of the former
   * wallets may come back.
   */
  async forgetFormerWallets(): Promise<void> {
    this.leftAlone.clear();
    this.unwritten.clear();
    const copies = (await this.store.keys()).filter(key => key.includes(COPY_MARK));
    await Promise.all(copies.map(key => this.store.remove(key)));
  }
}

function* forget(storage: EntryStorage) {
  try {
    yield call([storage, storage.forgetFormerWallets]);
  } catch (error) {
    Log.error('Forgetting the former wallets', error);
  }
}

export function* forgetOnReset(storage: EntryStorage) {
  yield takeEvery(walletReset.type, forget, storage);
}
