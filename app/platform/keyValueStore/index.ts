import { storage } from '../browser/storage';
import type { KeyValueStore } from './types';

const PREFIX = 'item:';

// The methods are async, so that an error that the browser throws (blocked or full storage) becomes a rejection.
export const keyValueStore: KeyValueStore = {
  async get(key) {
    return storage.getItem(PREFIX + key) ?? undefined;
  },
  async set(key, value) {
    storage.setItem(PREFIX + key, value);
  },
  async remove(key) {
    storage.removeItem(PREFIX + key);
  },
  async keys() {
    const own = storage.keys().filter(key => key.startsWith(PREFIX));
    return own.map(key => key.slice(PREFIX.length));
  },
};
