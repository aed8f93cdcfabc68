import {
  DEEPLINK_SOCIAL_LOGIN,
  getLinkPath,
  INTERNAL_DEEPLINK_PREFIX,
  STAGING_UNIVERSAL_LINK_PREFIX,
  UNIVERSAL_LINK_PREFIX,
} from './linkPrefixes';

export type AppLink =
  /** Without a URI another app sends the user back for a request of a session that stands. */
  | { kind: 'walletConnect'; uri?: string }
  | { kind: 'signIn' }
  /** The path names the screen, and says that the app itself opens it. */
  | { kind: 'screen'; path: string }
  | { kind: 'foreign' };

const REOPENED = [UNIVERSAL_LINK_PREFIX, STAGING_UNIVERSAL_LINK_PREFIX];
const WALLET_CONNECT_PATH = /^wc(?![^/?#])/;

/** What a link from outside asks for. */
export function readAppLink(link: URL): AppLink {
  const uri = link.protocol === 'wc:' ? link.href : link.searchParams.get('uri');
  if (uri !== null) return { kind: 'walletConnect', uri };
  const path = getLinkPath(link, [UNIVERSAL_LINK_PREFIX]);
  if (path !== undefined && WALLET_CONNECT_PATH.test(path)) return { kind: 'walletConnect' };
  if (link.href.startsWith(DEEPLINK_SOCIAL_LOGIN)) return { kind: 'signIn' };

  const place = getLinkPath(link, REOPENED);
  if (place === undefined) return { kind: 'foreign' };
  const own = new URL(`${INTERNAL_DEEPLINK_PREFIX}${place}`);
  own.searchParams.set('internal', 'true');
  return { kind: 'screen', path: own.href.slice(INTERNAL_DEEPLINK_PREFIX.length) };
}
