import { links } from 'app/platform/links';

/** Leaves an address to the system, when anything there opens it. Never rejects. */
export async function safeOpenUrl(url: string): Promise<void> {
  try {
    if (await links.canOpen(url)) await links.open(url);
  } catch (error) {
    Log.error('safeOpenUrl', error);
  }
}
