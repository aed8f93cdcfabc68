import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Keyboard } from 'react-native';
import type { WebMetadata } from '../../rules/siteRecords';
import { Browser } from '../../state/Browser';
import { openDiscoveryItem } from '../../state/openDiscoveryItem';

/**
 * Opens a bookmark or a recent site. Most open in a new tab. Those that discovery has added may show their details
 * first.
 * `isAbove` means that the list has a screen of its own. For sites from discovery, that screen is closed first.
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
