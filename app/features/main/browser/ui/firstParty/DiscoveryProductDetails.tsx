/*
 * Turns the route's parameters into a page address for the shared screen. A `url` that
 * `readFirstPartyUrl` accepts wins over `id`; if neither gives an address, the screen shows its
 * not-found text.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { findProductPage, readFirstPartyUrl } from '../../rules/firstPartyPages';
import { FirstPartyPageScreen } from './FirstPartyPageScreen';

/** The first-party page about a dApp or a game. */
export function DiscoveryProductDetails() {
  const { params } = useRoute<RouteProp<MainParams, 'DiscoveryProductDetails'>>();
  const { url, id = '', title } = params;
  return <FirstPartyPageScreen uri={readFirstPartyUrl(url) ?? findProductPage(id)} title={title} />;
}
