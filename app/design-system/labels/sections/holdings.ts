export const holdings = {
  failed: 'Failed to fetch the data.',
  refreshPage: 'Failed to fetch data.\nPlease refresh this page',
  nothing: 'Record not found',
  receive: 'Receive',
  /** Shown in place of an unknown name. */
  unknown: {
    name: 'Unknown',
    symbol: 'UNKNOWN',
    token: 'Unknown Token',
    collection: 'Unknown Collection',
    /** Shown beside an NFT's name. */
    collectionOfNft: 'unknown collection',
    chain: 'Unknown Chain',
  },
};

/** Errors of requests that are repeated automatically. */
export const holdingsErrors = {
  tokens: 'Failed to fetch fungible tokens. Please try again.',
  prices: 'Failed to fetch token prices',
  collections: 'Failed to fetch collections. Please try again.',
  collectionInfo: 'Failed to fetch collection info',
  nfts: 'Failed to fetch nfts. Please try again.',
  invalidNfts: 'Invalid nfts response',
  noChain: 'Chain config not found',
  silentChain: 'Network not responding',
  unknown: 'Unknown error',
};
