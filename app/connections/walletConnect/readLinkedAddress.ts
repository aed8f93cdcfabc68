/** The address of a dApp in a link to the wallet. Some senders encode it twice, others not at all. */
export function readLinkedAddress(link: URL): string | null {
  const address = link.searchParams.get('uri');
  if (address && /^wc%3a/i.test(address)) return new URLSearchParams(`uri=${address}`).get('uri');
  // Each has an "&". Where that isn't encoded the address ends with the link, and not there.
  const [, whole] = /[?&]uri=(wc:(?![^&]*%26).*)/i.exec(link.search) ?? [];
  return whole ?? address;
}
