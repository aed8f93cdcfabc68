import {
  FURTHER_LINK_PREFIX,
  STAGING_UNIVERSAL_LINK_PREFIX,
  UNIVERSAL_LINK_PREFIX,
} from 'app/core/config/buildConfig';

/** The app's own URL scheme, for deep links. */
export const INTERNAL_DEEPLINK_PREFIX = 'ravuvedazavar://';

/** The deep link by which a social sign-in returns to the app. */
export const DEEPLINK_SOCIAL_LOGIN = `${INTERNAL_DEEPLINK_PREFIX}web3auth`;

export const linkPrefixes = [
  INTERNAL_DEEPLINK_PREFIX,
  UNIVERSAL_LINK_PREFIX,
  STAGING_UNIVERSAL_LINK_PREFIX,
  FURTHER_LINK_PREFIX,
];

/** The part of one of the app's links after its prefix. `undefined` for all other links. */
export function getLinkPath({ href }: URL, prefixes = linkPrefixes): string | undefined {
  if (href.startsWith(INTERNAL_DEEPLINK_PREFIX)) return href.slice(INTERNAL_DEEPLINK_PREFIX.length);
  // "https://wallet.example.org" begins with "https://wallet.example" and belongs to somebody else.
  const origin = prefixes.find(prefix => prefix && href.startsWith(`${prefix}/`));
  return origin && href.slice(origin.length + 1);
}
