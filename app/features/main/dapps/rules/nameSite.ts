import appLabels from 'app/design-system/labels/appLabels';
import { readHost } from 'kits/dapp';

/** What people know a site by: its host. What is no address stands for itself. */
export const nameSite = (url: string): string =>
  readHost(url) || url || appLabels.trustedDomains.unknown;
