/** The WalletConnect URI in a link to the wallet. Some senders encode it twice, others not at all. */
export function readLinkedAddress({ search, searchParams }: URL): string | null {
  const address = searchParams.get('uri');
  // Every WalletConnect URI contains an "&". If it is there, nothing was cut off.
  if (!address || address.includes('&')) return address;
  if (/^wc%3a/i.test(address)) return new URLSearchParams(`uri=${address}`).get('uri');
  // If the URI isn't encoded, its first "&" ends the parameter. The URI itself goes on to the end of the link.
  return /[?&]uri=(wc:.*)/i.exec(search)?.[1] ?? address;
}
