import type { Middleware, Reducer } from '@reduxjs/toolkit';

export interface ServerCache {
  reducerPath: string;
  reducer: Reducer;
  middleware: Middleware;
}

const loaded: ServerCache[] = [];
let addToCurrentStore: ((cache: ServerCache) => void) | undefined;

/**
 * Gives a server's cache its place in the store as soon as its code is loaded. The first screen
 * asks no server, so that none of them holds it up.
 */
export function addToStore(cache: ServerCache): void {
  loaded.push(cache);
  addToCurrentStore?.(cache);
}

/** Called when a store is made: it gets every cache, those that are there and those that come. */
export function connectServerCaches(add: (cache: ServerCache) => void): void {
  loaded.forEach(add);
  addToCurrentStore = add;
}
