/** The address of a dApp in a link to the wallet. Some senders encode it twice, others not at all. */
export function readLinkedAddress({ search, searchParams }: URL): string | null {
  const address = searchParams.get('uri');
  // Each has an "&", by which one shows that it came whole.
  if (!address || address.includes('&')) return address;
  if (/^wc%3a/i.test(address)) return new URLSearchParams(`uri=${address}`).get('uri');
  // Where that isn't encoded the address ends with the link, and not there.
  return /[?&]uri=(wc:.*)/i.exec(search)?.[1] ?? address;
}
