import type { BrowserTab } from './types';

export const browserTab: BrowserTab = {
  async open(url) {
    window.open(url, '_blank', 'noopener,noreferrer');
  },
};
