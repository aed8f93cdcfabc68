import type { Reducer } from '@reduxjs/toolkit';
import { type PersistConfig, persistReducer } from 'redux-persist';
import type { EntryStorage } from './entryStorage';
import { NO_VERSION, readStoredEntry, type StoredEntry } from './readStoredEntry';

interface EntryOptions<S> {
  key: string;
  version?: number;
  /** The fields to persist. All of them if absent. */
  fields?: (keyof S & string)[];
  restore?: () => Promise<object>;
  /** Removes damaged data that only the slice can recognize. */
  repair?: (stored: StoredEntry['state']) => object;
  stateReconciler?: PersistConfig<S>['stateReconciler'];
  transforms?: PersistConfig<S>['transforms'];
}

/** Persists fields of a slice in an entry of their own. */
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
      // No timeout: after one, redux-persist would overwrite the entry with initial values.
      timeout: 0,
      getStoredState: async () => ({
        ...(await (restore ?? read)()),
        _persist: { version, rehydrated: true },
      }),
    },
    reducer,
  );
}
