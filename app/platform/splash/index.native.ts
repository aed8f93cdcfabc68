import { hideAsync, preventAutoHideAsync, setOptions } from 'expo-splash-screen';
import { getFadeDuration } from './getFadeDuration';
import type { Splash } from './types';

export const splash: Splash = {
  preventAutoHide() {
    preventAutoHideAsync().catch(() => undefined);
  },
  async hide(options) {
    const duration = getFadeDuration(options);
    setOptions({ fade: duration > 0, duration });
    await hideAsync();
    // `hideAsync` resolves when the fade begins.
    await new Promise(resolve => setTimeout(resolve, duration));
  },
};
