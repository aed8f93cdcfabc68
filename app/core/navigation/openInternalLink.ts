import { links } from 'app/platform/links';

const INTERNAL_PREFIX = 'ravuvedazavar://';

/**
 * Follows one of the app's own links as if it came from outside, so that it waits while the app is
 * locked. Never rejects.
 */
export async function openInternalLink(path: string, prefix = INTERNAL_PREFIX): Promise<void> {
  try {
    const url = `${prefix}${path}`;
    if (await links.canOpen(url)) await links.open(url);
  } catch (error) {
    Log.error('openInternalLink', error);
  }
}
