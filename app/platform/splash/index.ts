import { getFadeDuration } from './getFadeDuration';
import type { Splash } from './types';

// The page's template draws the splash before any script runs, and drops it by itself at the first
// content unless it is kept.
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
