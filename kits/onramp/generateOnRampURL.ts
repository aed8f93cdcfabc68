interface OnRampOrder {
  appId: string;
  /** The accounts that can receive coins, and which tokens each of them accepts. */
  destinationWallets: { address: string; assets: string[] }[];
  pageUrl: string;
}

/** The URL of Coinbase's page. Its users can buy coins there, or send coins that they have at Coinbase. */
export function generateOnRampURL({ appId, destinationWallets, pageUrl }: OnRampOrder): string {
  const url = new URL(pageUrl);
  url.searchParams.set('appId', appId);
  url.searchParams.set('destinationWallets', JSON.stringify(destinationWallets));
  return url.href;
}
