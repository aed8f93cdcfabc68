import type { Middleware, Reducer } from '@reduxjs/toolkit';

export interface ServerCache {
  reducerPath: string;
  reducer: Reducer;
  middleware: Middleware;
}

const loaded: ServerCache[] = [];
let addToCurrentStore: ((cache: ServerCache) => void) | undefined;

/**
 * Adds the cache of a server to the store when its code is loaded. The first screen uses no server, so it doesn't wait
 * for the caches.
 */
export function addToStore(cache: ServerCache): void {
  loaded.push(cache);
  addToCurrentStore?.(cache);
}

/** Called when a store is created. Adds the caches that are already loaded, and later the others. */
export function connectServerCaches(add: (cache: ServerCache) => void): void {
  loaded.forEach(add);
  addToCurrentStore = add;
}
