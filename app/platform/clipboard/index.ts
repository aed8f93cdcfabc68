import type { Clipboard } from './types';

let memory = '';

export const clipboard: Clipboard =
  typeof document === 'undefined'
    ? {
        getText: async () => memory,
        setText: async text => {
          memory = text;
        },
      }
    : {
        getText: async () => navigator.clipboard.readText(),
        setText: async text => navigator.clipboard.writeText(text),
      };
