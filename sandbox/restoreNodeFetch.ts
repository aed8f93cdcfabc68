import { runInThisContext } from 'node:vm';

const NAMES = ['fetch', 'Headers', 'Request', 'Response', 'AbortController', 'AbortSignal'];

/**
 * Gives a Jest test the network. Jest's Expo preset puts the phones' `fetch` in place, whose native half
 * is missing there; outside the test's own context Node.js still has its own.
 */
export function restoreNodeFetch(): void {
  for (const name of NAMES) {
    Object.defineProperty(globalThis, name, {
      value: runInThisContext(name),
      configurable: true,
      writable: true,
    });
  }
}
