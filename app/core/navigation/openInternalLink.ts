import { INTERNAL_DEEPLINK_PREFIX } from 'app/core/links/linkPrefixes';
import { links } from 'app/platform/links';

/**
 * Follows one of the app's own links as if it came from outside, so that it waits while the app is
 * locked. Never rejects.
 */
export async function openInternalLink(
  path: string,
  prefix = INTERNAL_DEEPLINK_PREFIX,
): Promise<void> {
  try {
    const url = `${prefix}${path}`;
    if (await links.canOpen(url)) await links.open(url);
  } catch (error) {
    Log.error('openInternalLink', error);
  }
}
