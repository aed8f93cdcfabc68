import { Navigate } from 'app/core/navigation/rootNavigate';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Keyboard } from 'react-native';
import type { WebMetadata } from '../../rules/siteRecords';
import { BrowserServices } from '../../state/BrowserServices';
import { openDiscoveryItem } from '../../state/openDiscoveryItem';

/** Where a site is chosen: on the browser's own screen, on one above it, or elsewhere. */
type Place = 'browser' | 'above' | 'elsewhere';

/** Opens a site of the account's lists, always in a new tab; one that discovery has added goes its own way. */
export function useOpenSite(place: Place) {
  const navigation = useCompositedMainNavigation();
  return ({ id, url, source }: Pick<WebMetadata, 'id' | 'url' | 'source'>): void => {
    Keyboard.dismiss();
    if (place === 'above') navigation.goBack();
    if (source === 'discovery') {
      openDiscoveryItem({ id, url }, navigation);
      return;
    }
    // The page loads while the screen gives way to it.
    BrowserServices.openInNewTab(url);
    if (place === 'elsewhere') Navigate.home({ screen: 'Browser' });
  };
}
