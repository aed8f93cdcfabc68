import { isSameHost, readHost } from 'kits/dapp';

/** Whether the page belongs to one of the hosts that the server keeps people from. */
export function isRestrictedSite(url: string, restricted: readonly string[]): boolean {
  const host = readHost(url);
  return restricted.some(entry => isSameHost(entry.toLowerCase(), host));
}
