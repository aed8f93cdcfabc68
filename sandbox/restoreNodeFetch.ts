import { runInThisContext } from 'node:vm';

const NAMES = ['fetch', 'Headers', 'Request', 'Response', 'AbortController', 'AbortSignal'];

/**
 * Restores Node.js's `fetch` in a Jest test. Jest's Expo preset replaces it with the phones' `fetch`, whose native part
 * is missing in tests. Node.js's own is still there outside the test's context.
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
