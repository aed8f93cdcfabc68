import type { BrowserTab } from './types';

export const browserTab: BrowserTab = {
  // The page lies in a browser that runs already.
  warmUp: async () => undefined,
  async open(url) {
    window.open(url, '_blank', 'noopener,noreferrer');
  },
};
