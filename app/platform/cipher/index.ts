import { createCipher } from './createCipher';

export const cipher = createCipher(() => globalThis.crypto.subtle);
