import {
  ACCOUNTS_URL,
  BRIDGE_URL,
  CHAIN_APP_URL,
  KESTREL_GAME_URL,
  KESTREL_MARKETPLACE_URL,
  SWAP_URL,
} from 'app/core/config/buildConfig';
import { isSameHost, readHost } from 'kits/dapp';
import { extractHostName } from './uris';

/**
 * Sites that the wallet doesn't support, by host as `extractHostName` returns it. The browser shows a notice instead.
 */
export const BLOCKED_DAPPS: { [host: string]: { name: string; uri: string } | undefined } = {
  [extractHostName(BRIDGE_URL)]: { name: 'Kestrel Bridge', uri: BRIDGE_URL },
};

/** Hosts of first-party sites that sign the user out only if their storage is cleared and they reload. */
export const NEED_RELOAD_AFTER_SESSION_DELETED_DOMAINS: readonly string[] = [
  KESTREL_GAME_URL,
  KESTREL_MARKETPLACE_URL,
  ACCOUNTS_URL,
].map(url => extractHostName(url));

/** Old URLs of pages that have moved, with the new ones. */
export const REDIRECT_URLS: { [url: string]: string | undefined } = {
  [`${CHAIN_APP_URL}/swap`]: `${SWAP_URL}/#/swap`,
};

/** Whether the page's host, or a domain that contains it, is on the server's list of restricted sites. */
export function isRestrictedSite(url: string, restricted: readonly string[]): boolean {
  const parts = readHost(url).split('.');
  const hosts = parts.map((_, index) => parts.slice(index).join('.'));
  return restricted.some(entry => hosts.some(host => isSameHost(entry.toLowerCase(), host)));
}
