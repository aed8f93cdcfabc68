import { Navigate } from 'app/core/navigation/rootNavigate';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { requestInteractions } from 'app/design-system/time/waiting';
import type { WebMetadata } from '../../rules/siteRecords';
import { Browser } from '../../state/Browser';
import { openDiscoveryItem } from '../../state/openDiscoveryItem';

/** By then another screen has given way to the browser. */
export const LEAVING_MS = 600;

/** Where a site is chosen: on the browser's own screen, on one above it, or elsewhere. */
type Place = 'browser' | 'above' | 'elsewhere';

/** Opens a site of the account's lists, always in a new tab; one that discovery has added goes its own way. */
export function useOpenSite(place: Place, leavingMs = LEAVING_MS) {
  const navigation = useCompositedMainNavigation();
  return ({ id, url, source }: Pick<WebMetadata, 'id' | 'url' | 'source'>): void => {
    if (place === 'above') navigation.goBack();
    if (source === 'discovery') {
      openDiscoveryItem({ id, url }, navigation);
      return;
    }
    if (place === 'elsewhere') Navigate.home({ screen: 'Browser' });
    if (place === 'browser') Browser.openInNewTab(url);
    else requestInteractions(() => Browser.openInNewTab(url), leavingMs);
  };
}
