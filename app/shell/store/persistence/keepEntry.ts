import type { Reducer } from '@reduxjs/toolkit';
import { type PersistConfig, persistReducer } from 'redux-persist';
import type { EntryStorage } from './entryStorage';
import { NO_VERSION, readStoredEntry, type StoredEntry } from './readStoredEntry';

interface EntryOptions<S> {
  key: string;
  version?: number;
  /** Every field when absent. */
  fields?: (keyof S & string)[];
  restore?: () => Promise<object>;
  /** Drops what only the slice knows to be damaged. */
  repair?: (stored: StoredEntry['state']) => object;
  stateReconciler?: PersistConfig<S>['stateReconciler'];
  transforms?: PersistConfig<S>['transforms'];
}

/** Keeps fields of a slice in an entry of their own. */
export function keepEntry<S extends object>(
  storage: EntryStorage,
  reducer: Reducer<S>,
  { key, version = NO_VERSION, fields, restore, repair, ...options }: EntryOptions<S>,
) {
  const initialState = reducer(undefined, { type: 'initial state' });
  const read = async () => {
    const { state } = await readStoredEntry(storage, { key, version, initialState, levels: 1 });
    return repair ? repair(state) : state;
  };
  return persistReducer<S>(
    {
      ...options,
      key,
      version,
      storage,
      whitelist: fields,
      // A slow read must not end in initial values written over the entry.
      timeout: 0,
      getStoredState: async () => ({
        ...(await (restore ?? read)()),
        _persist: { version, rehydrated: true },
      }),
    },
    reducer,
  );
}
