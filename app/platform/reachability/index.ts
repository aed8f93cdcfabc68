import type { Reachability } from './types';

const isPage = typeof document !== 'undefined';

export const reachability: Reachability = {
  async getCurrent() {
    return isPage ? navigator.onLine : undefined;
  },
  subscribe(listener) {
    if (!isPage) return () => undefined;
    const tell = () => listener(navigator.onLine);
    window.addEventListener('online', tell);
    window.addEventListener('offline', tell);
    return () => {
      window.removeEventListener('online', tell);
      window.removeEventListener('offline', tell);
    };
  },
};
