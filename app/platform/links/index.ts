import { alert } from 'app/platform/alert';
import type { Links } from './types';

/** The schemes that `app.json` declares. */
const OWN_SCHEMES = ['ravuvedazavar:', 'wc:'];
const PAGE_SCHEMES = ['http:', 'https:'];
const PROGRAM_SCHEMES = ['mailto:', 'tel:'];

const listeners = new Set<(url: string) => void>();

function tell(url: string) {
  for (const listener of [...listeners]) listener(url);
}

// Simulates a link that opens the app. Run this in the page's console or in a browser test:
// dispatchEvent(new CustomEvent('applink', { detail: 'ravuvedazavar://settings' }))
if (typeof document !== 'undefined') {
  window.addEventListener('applink', event => tell(String((event as CustomEvent).detail)));
}

const getScheme = (url: string) => /^[a-z][a-z0-9+.-]*:/i.exec(url)?.[0].toLowerCase() ?? '';

export const links: Links = {
  // The page's own URL is not a link that opened the wallet.
  getInitialUrl: async () => undefined,
  subscribe(listener) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
  async open(url) {
    const scheme = getScheme(url);
    if (OWN_SCHEMES.includes(scheme)) setTimeout(tell, 0, url);
    else if (PAGE_SCHEMES.includes(scheme)) window.open(url, '_blank', 'noopener,noreferrer');
    else if (PROGRAM_SCHEMES.includes(scheme)) window.location.assign(url);
    // The link may contain a secret, so the error names only its scheme.
    else throw new Error(`Nothing here opens "${scheme}" links`);
  },
  async openSettings() {
    alert({
      title: 'Settings',
      message: "A browser keeps this site's permissions beside the page's address.",
    });
  },
};
