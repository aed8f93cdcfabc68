import { getStringAsync, setStringAsync } from 'expo-clipboard';
import type { Clipboard } from './types';

export const clipboard: Clipboard = {
  getText: () => getStringAsync(),
  async setText(text, { isSecret = false } = {}) {
    await setStringAsync(text, {
      android: { isSensitive: isSecret },
      ios: { localOnly: isSecret },
    });
  },
};
