interface OnRampOrder {
  appId: string;
  /** Who may get what. */
  destinationWallets: { address: string; assets: string[] }[];
  pageUrl: string;
}

/** The address of Coinbase's page, which sells coins and sends those of its customers. */
export function generateOnRampURL({ appId, destinationWallets, pageUrl }: OnRampOrder): string {
  const url = new URL(pageUrl);
  url.searchParams.set('appId', appId);
  url.searchParams.set('destinationWallets', JSON.stringify(destinationWallets));
  return url.href;
}
