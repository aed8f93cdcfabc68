import { openBrowserAsync, WebBrowserPresentationStyle } from 'expo-web-browser';
import type { BrowserTab } from './types';

export const browserTab: BrowserTab = {
  async open(url) {
    await openBrowserAsync(url, {
      presentationStyle: WebBrowserPresentationStyle.OVER_FULL_SCREEN,
      enableBarCollapsing: true,
      showTitle: false,
      enableDefaultShareMenuItem: false,
    });
  },
};
