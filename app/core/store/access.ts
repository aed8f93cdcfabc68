import type { AppDispatch, RootState } from 'app/shell/store/store';

interface StoreAccess {
  getState(): RootState;
  dispatch: AppDispatch;
  /** Calls the listener after every change. Returns a function that unsubscribes it. */
  subscribe(listener: () => void): () => void;
}

let current: StoreAccess | undefined;

/** Called once, when the real store is made. */
export function provideStore(real: StoreAccess): void {
  current = real;
}

function requireStore(): StoreAccess {
  if (!current) throw new Error('The store was used before it was created');
  return current;
}

/**
 * The store for code outside React. Slices, thunks and request headers import this file and not
 * the store itself, which imports them. Read it when you need it, never while a module loads.
 */
export const store: StoreAccess = {
  getState: () => requireStore().getState(),
  dispatch: ((action: Parameters<AppDispatch>[0]) =>
    requireStore().dispatch(action)) as AppDispatch,
  subscribe: listener => requireStore().subscribe(listener),
};
