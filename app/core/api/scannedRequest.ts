/** A request that someone is about to approve. */
export interface JsonRpcScan {
  chainId: number;
  /** The site that asks for it, or the wallet's own page. */
  url: string;
  /** Who is asked to approve. */
  address: string;
  data: { jsonrpc: '2.0'; id: number; method: string; params: unknown[] };
}

const PRICE_FIELDS = [
  'gas',
  'gasLimit',
  'gasPrice',
  'maxFeePerGas',
  'maxPriorityFeePerGas',
  'nonce',
];

/**
 * What a scan's verdict is about. Another fee, gas limit or nonce leaves a transaction the same; any
 * other difference makes it another request, for which the verdict doesn't count.
 */
export function toScannedRequest({ chainId, url, address, data: { method, params } }: JsonRpcScan) {
  const scanned = method === 'eth_sendTransaction' ? params.map(dropPrice) : params;
  return { chainId, url, address: address.toLowerCase(), method, params: scanned };
}

function dropPrice(transaction: unknown): unknown {
  if (typeof transaction !== 'object' || transaction === null) return transaction;
  return Object.fromEntries(
    Object.entries(transaction).filter(([field]) => !PRICE_FIELDS.includes(field)),
  );
}
