type TextStorage = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> & { keys(): string[] };

const isPage = typeof document !== 'undefined';

function keepInMemory(): TextStorage {
  const entries = new Map<string, string>();
  return {
    getItem: key => entries.get(key) ?? null,
    setItem: (key, value) => void entries.set(key, value),
    removeItem: key => void entries.delete(key),
    keys: () => [...entries.keys()],
  };
}

const pageStorage: TextStorage = {
  getItem: key => localStorage.getItem(key),
  setItem: (key, value) => localStorage.setItem(key, value),
  removeItem: key => localStorage.removeItem(key),
  keys: () => Object.keys(localStorage),
};

/**
 * Stores texts for the browser versions of the modules in `app/platform`. Each module adds a prefix of its own to its
 * keys. Tests have no page, so they store in memory.
 */
export const storage = isPage ? pageStorage : keepInMemory();
