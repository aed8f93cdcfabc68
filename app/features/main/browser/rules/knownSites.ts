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

/** By their hosts, as `extractHostName` gives them: what the wallet does itself, or not at all. */
export const BLOCKED_DAPPS: { [host: string]: { name: string; uri: string } | undefined } = {
  [extractHostName(BRIDGE_URL)]: { name: 'Kestrel Bridge', uri: BRIDGE_URL },
};

/** Hosts, in the same form, of the maker's sites that only a reload without their storage signs out. */
export const NEED_RELOAD_AFTER_SESSION_DELETED_DOMAINS: readonly string[] = [
  KESTREL_GAME_URL,
  KESTREL_MARKETPLACE_URL,
  ACCOUNTS_URL,
].map(url => extractHostName(url));

/** Pages that have moved. */
export const REDIRECT_URLS: { [url: string]: string | undefined } = {
  [`${CHAIN_APP_URL}/swap`]: `${SWAP_URL}/#/swap`,
};

/** Whether the page belongs to one of the hosts that the server keeps people from, or to a host below one. */
export function isRestrictedSite(url: string, restricted: readonly string[]): boolean {
  const parts = readHost(url).split('.');
  const hosts = parts.map((_, index) => parts.slice(index).join('.'));
  return restricted.some(entry => hosts.some(host => isSameHost(entry.toLowerCase(), host)));
}
