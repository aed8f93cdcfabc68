import { readLinkedAddress } from 'app/connections/walletConnect/readLinkedAddress';
import { STAGING_UNIVERSAL_LINK_PREFIX, UNIVERSAL_LINK_PREFIX } from 'app/core/config/buildConfig';
import { DEEPLINK_SOCIAL_LOGIN, getLinkPath } from 'app/core/links/linkPrefixes';
import { MAX_VALUE_LENGTH } from './linkPaths';

export type AppLink =
  /**
   * With `uri`, the link connects a dApp. Without it, a dApp that is already connected has sent a request and brings
   * the user here to answer it. `requestId` may name the request.
   */
  | { kind: 'walletConnect'; uri?: string; requestId?: string }
  | { kind: 'signIn' }
  /** The path names the screen. It also has the parameter `internal`, because the app itself opens it. */
  | { kind: 'screen'; path: string }
  /** An invalid or unknown link, which opens nothing. */
  | { kind: 'foreign' };

const REOPENED = [UNIVERSAL_LINK_PREFIX, STAGING_UNIVERSAL_LINK_PREFIX];
const WALLET_CONNECT_PATH = /^wc(?![^/?#])/;

/** Decides what a link from outside may do. */
export function readAppLink(link: URL): AppLink {
  const isPairing = link.protocol === 'wc:';
  if (!isPairing && getLinkPath(link) === undefined) return { kind: 'foreign' };
  const uri = isPairing ? link.href : readLinkedAddress(link);
  if (uri !== null) {
    const isOnlyOne = isPairing || link.searchParams.getAll('uri').length === 1;
    const isSound = isOnlyOne && uri.length <= MAX_VALUE_LENGTH;
    return isSound ? { kind: 'walletConnect', uri } : { kind: 'foreign' };
  }
  const place = getLinkPath(link, [UNIVERSAL_LINK_PREFIX]);
  if (place !== undefined && WALLET_CONNECT_PATH.test(place)) {
    return { kind: 'walletConnect', requestId: link.searchParams.get('requestId') ?? undefined };
  }
  if (link.href.startsWith(DEEPLINK_SOCIAL_LOGIN)) return { kind: 'signIn' };

  // Sets the parameter before the prefix is cut off: with the app's own scheme, a path such as "a:b" is no valid URL.
  const marked = new URL(link);
  marked.searchParams.set('internal', 'true');
  const path = getLinkPath(marked, REOPENED);
  return path === undefined ? { kind: 'foreign' } : { kind: 'screen', path };
}
