import type { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { store } from 'app/core/store/access';
import { Browser } from './Browser';
import { selectDiscoveryProductDetails } from './discoverySlice';

interface DiscoveryItem {
  id: string;
  url: string;
}

/** Shows the details of a product, or opens its site at once if the account has chosen to skip them. */
export function openDiscoveryItem(
  { id, url }: DiscoveryItem,
  navigation: ReturnType<typeof useCompositedMainNavigation>,
): void {
  const { auth, discovery } = store.getState();
  if (!auth.currentAccount) return;
  const { address } = auth.currentAccount;
  const isSkipped = selectDiscoveryProductDetails(discovery.productDetails, { address, id });
  if (isSkipped?.skipNextTime) Browser.show(url);
  else navigation.navigate('DiscoveryProductDetails', { id });
}
