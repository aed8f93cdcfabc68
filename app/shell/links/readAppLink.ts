import {
  DEEPLINK_SOCIAL_LOGIN,
  getLinkPath,
  INTERNAL_DEEPLINK_PREFIX,
  STAGING_UNIVERSAL_LINK_PREFIX,
  UNIVERSAL_LINK_PREFIX,
} from 'app/core/links/linkPrefixes';
import { MAX_VALUE_LENGTH } from './linkPaths';

export type AppLink =
  /** Without a URI another app sends the user back for a request of a session that stands. */
  | { kind: 'walletConnect'; uri?: string }
  | { kind: 'signIn' }
  /** The path names the screen, and says that the app itself opens it. */
  | { kind: 'screen'; path: string }
  /** Opens nothing. */
  | { kind: 'foreign' };

const REOPENED = [UNIVERSAL_LINK_PREFIX, STAGING_UNIVERSAL_LINK_PREFIX];
const WALLET_CONNECT_PATH = /^wc(?![^/?#])/;

/** What a link from outside asks for. */
export function readAppLink(link: URL): AppLink {
  const isPairing = link.protocol === 'wc:';
  if (!isPairing && getLinkPath(link) === undefined) return { kind: 'foreign' };
  const [uri, ...others] = isPairing ? [link.href] : link.searchParams.getAll('uri');
  if (uri !== undefined) {
    const isSound = others.length === 0 && uri.length <= MAX_VALUE_LENGTH;
    return isSound ? { kind: 'walletConnect', uri } : { kind: 'foreign' };
  }
  const path = getLinkPath(link, [UNIVERSAL_LINK_PREFIX]);
  if (path !== undefined && WALLET_CONNECT_PATH.test(path)) return { kind: 'walletConnect' };
  if (link.href.startsWith(DEEPLINK_SOCIAL_LOGIN)) return { kind: 'signIn' };

  const place = getLinkPath(link, REOPENED);
  if (place === undefined) return { kind: 'foreign' };
  const own = new URL(`${INTERNAL_DEEPLINK_PREFIX}${place}`);
  own.searchParams.set('internal', 'true');
  return { kind: 'screen', path: own.href.slice(INTERNAL_DEEPLINK_PREFIX.length) };
}
