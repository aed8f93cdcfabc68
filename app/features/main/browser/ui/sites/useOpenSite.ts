import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Keyboard } from 'react-native';
import type { WebMetadata } from '../../rules/siteRecords';
import { Browser } from '../../state/Browser';
import { openDiscoveryItem } from '../../state/openDiscoveryItem';

/**
 * Returns a function that opens a bookmark or a recent site in a new tab. A site that was added from the discovery
 * service may show its details first. Set `isAbove` if the list has a screen of its own. That screen closes before the
 * details open.
 */
export function useOpenSite({ isAbove = false } = {}) {
  const navigation = useCompositedMainNavigation();
  return ({ id, url, source }: Pick<WebMetadata, 'id' | 'url' | 'source'>): void => {
    Keyboard.dismiss();
    if (source !== 'discovery') {
      Browser.show(url);
      return;
    }
    if (isAbove) navigation.goBack();
    openDiscoveryItem({ id, url }, navigation);
  };
}
