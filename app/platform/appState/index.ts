import type { AppState } from './types';

const isPage = typeof document !== 'undefined';

const getCurrent = () => (isPage && document.hidden ? 'background' : 'active');

export const appState: AppState = {
  getCurrent,
  subscribe(listener) {
    if (!isPage) return () => undefined;
    const tell = () => listener(getCurrent());
    document.addEventListener('visibilitychange', tell);
    return () => document.removeEventListener('visibilitychange', tell);
  },
};
