import { getFadeDuration } from './getFadeDuration';
import type { Splash } from './types';

// The page's template shows the splash screen before any script runs. It removes the splash screen when the first
// content appears, unless `data-kept` is set.
const getElement = () =>
  typeof document === 'undefined' ? null : document.getElementById('splash');

export const splash: Splash = {
  preventAutoHide() {
    getElement()?.setAttribute('data-kept', '');
  },
  async hide(options) {
    const element = getElement();
    const duration = getFadeDuration(options);
    if (element && duration) {
      element.style.transition = `opacity ${duration}ms`;
      element.style.opacity = '0';
      await new Promise(resolve => setTimeout(resolve, duration));
    }
    element?.remove();
  },
};
