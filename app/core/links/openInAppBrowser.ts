import { openInternalLink } from 'app/core/navigation/openInternalLink';
import { requestInteractions } from 'app/design-system/time/waiting';

/** Shows a web page in a new tab of the wallet's own browser. */
export async function openInAppBrowser(url: string): Promise<void> {
  await new Promise<void>(resolve => requestInteractions(resolve, 0));
  await openInternalLink(`in_app_browser?url=${encodeURIComponent(url)}`);
}
