import appLabels from 'app/design-system/labels/appLabels';
import { readHost } from 'kits/dapp';

/** The name of a site: its host. A text that isn't a URL is returned unchanged. */
export const nameSite = (url: string): string =>
  readHost(url) || url || appLabels.trustedDomains.unknown;
