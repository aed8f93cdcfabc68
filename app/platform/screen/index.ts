import type { Screen, ScreenSizes } from './types';

const WITHOUT_PAGE = { width: 390, height: 844 };

/**
 * The wallet is shown in a phone-sized frame: the page's root element, whose size is set in the page's template. The
 * browser's own `screen` is the whole monitor.
 */
function getSizes(): ScreenSizes {
  const frame = typeof document === 'undefined' ? null : document.getElementById('root');
  const size = frame ? { width: frame.clientWidth, height: frame.clientHeight } : WITHOUT_PAGE;
  return { window: size, screen: size };
}

export const screen: Screen = {
  getSizes,
  subscribe(listener) {
    if (typeof document === 'undefined') return () => undefined;
    const tell = () => listener(getSizes());
    window.addEventListener('resize', tell);
    return () => window.removeEventListener('resize', tell);
  },
};
