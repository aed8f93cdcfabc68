import { openInAppBrowser } from './openInAppBrowser';
import { safeOpenUrl } from './safeOpenUrl';

/** Opens a link that a server gave: pages in the wallet's own browser, all else by the system. */
export async function safeHandleURL(url: string): Promise<void> {
  try {
    const isPage = ['http:', 'https:'].includes(new URL(url).protocol);
    await (isPage ? openInAppBrowser(url) : safeOpenUrl(url));
  } catch (error) {
    Log.error('handleURL error', error);
  }
}
