/*
 * Opens the route's `url` if `readOwnUrl` accepts it, and otherwise the product page found by
 * `id`. If neither gives a URL, the screen shows its not-found notice.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { findProductPage, readOwnUrl } from '../../rules/ownPages';
import { OwnPageScreen } from './OwnPageScreen';

/** The first-party page about a dApp or a game. */
export function DiscoveryProductDetails() {
  const { params } = useRoute<RouteProp<MainParams, 'DiscoveryProductDetails'>>();
  const { url, id = '', title } = params;
  return <OwnPageScreen uri={readOwnUrl(url) ?? findProductPage(id)} title={title} />;
}
