import type { Random } from './types';

export const random: Random = {
  getBytes: length => crypto.getRandomValues(new Uint8Array(length)),
  // Every browser already has a global `crypto`.
  installGlobally: () => undefined,
};
