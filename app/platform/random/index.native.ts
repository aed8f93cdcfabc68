import { getRandomValues, randomUUID } from 'expo-crypto';
import type { Random } from './types';

export const random: Random = {
  getBytes: length => getRandomValues(new Uint8Array(length)),
  installGlobally() {
    const global = globalThis as { crypto?: object };
    global.crypto ??= { getRandomValues, randomUUID };
  },
};
