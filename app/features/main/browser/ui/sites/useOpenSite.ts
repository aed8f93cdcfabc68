import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Keyboard } from 'react-native';
import type { WebMetadata } from '../../rules/siteRecords';
import { Browser } from '../../state/Browser';
import { openDiscoveryItem } from '../../state/openDiscoveryItem';

/**
 * Opens a site of the account's lists, always in a new tab; one that discovery has added goes its own way,
 * and takes the place of a list that lies above others.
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
