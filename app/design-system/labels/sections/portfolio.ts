/**
 * Supplies the English texts for viewing and managing what a wallet holds: the home screen, token
 * and NFT lists, their detail screens, and the forms for adding a token or NFT by hand. The token
 * and NFT sides are built alike but have separate objects, so a change of wording on one side has
 * to be repeated on the other. The values are fixed strings, and the only slot is the one in
 * manageTokens.tokenNameImported.
 */
export const portfolioHome = {
  totalBalance: 'Total Balance',
  copiedAddress: 'Copied address to clipboard',
  swap: 'Swap',
  deposit: 'Deposit',
  send: 'Send',
  scan: 'Scan',
  tokens: 'Tokens',
  collections: 'Collections',
};

/**
 * Two refusals explain why a token stays: nativeStays is for the native token of a chain,
 * listedStays for one that can't be removed. Only custom tokens have a removal dialog here. empty
 * and offline are separate because a missing connection says nothing about what the wallet holds.
 */
export const manageTokens = {
  screenTitle: 'Manage Tokens',
  btnManageTokens: 'Manage tokens',
  btnManageNfts: 'Manage NFTs',
  tokenNameImported: 'Import {0} success',
  search: 'Search or add token',
  noResult: 'No result found.',
  searchFailed: 'Some tokens may be missing.',
  missing: "Didn't see your token?",
  addCustom: 'Add custom token',
  addByAddress: 'Add a token by its address',
  notice: 'Notice',
  nativeStays: 'You are not allowed to hide native tokens',
  listedStays: 'You cannot remove this token from your portfolio',
  empty: {
    title: 'No tokens yet',
    message: 'When tokens are sent to your wallet address, they’ll appear here.',
  },
  offline: 'You’re offline. Your tokens will show as soon as you’re connected again.',
  remove: {
    title: 'Remove Custom Token',
    message:
      "You're about to remove a custom token from your portfolio. Are you sure you want to proceed?",
  },
  removeButton: 'Remove',
};

/**
 * Each field has its own label and placeholder. decimalsError is for input that isn't a usable
 * number, while otherDecimals is the start of a sentence that the right number has to follow, such
 * as "The decimals of this token are 6".
 */
export const addCustomToken = {
  title: 'Add Custom Token',
  network: 'Network',
  address: 'Address',
  addressPlaceholder: '0x',
  addressError: 'Token address is invalid',
  decimals: 'Decimals',
  decimalsPlaceholder: 'eg: 18',
  decimalsError: 'Decimals must be a positive integer',
  otherDecimals: 'The decimals of this token are',
  symbol: 'Symbol',
  symbolPlaceholder: 'eg: ETH',
  importButton: 'Import',
  duplicated: 'Token already exists',
};

/**
 * The line break in noPrices is part of the text, so the view must allow two lines.
 */
export const tokenDetails = {
  noPrices: 'It seems like there is no data\navailable for this token.',
  balance: 'Your balance',
  description: 'Description',
  details: 'Details',
  symbol: 'Symbol',
  contractAddress: 'Contract address',
  copiedAddress: 'Copied address to clipboard',
  volume24h: '24h volume',
  marketCap: 'Market cap',
  network: 'Network',
  transactions: 'Transactions',
  swap: 'Swap',
  send: 'Send',
  receive: 'Receive',
};

export const collectionDetails = {
  lost: 'Collection not found.',
  contractAddress: 'Contract address',
  owned: 'Owned',
  standard: 'Token Standard',
  network: 'Network',
  noPieces: 'No data',
};

/**
 * Errors of form belong to the field they concern, address or tokenId. generalErrors are about the
 * NFT as a whole and can only be known once both fields are read: already added, not owned, or of
 * an unsupported standard.
 */
export const addCustomNFTs = {
  screenTitle: 'Add Custom NFTs',
  address: { label: 'Address', placeholder: '0x', error: 'Invalid address' },
  tokenId: { label: 'Token ID', placeholder: 'eg: 231', error: 'Invalid ID' },
  cancelButton: 'Cancel',
  importButton: 'Import',
  successMessage: 'NFTs collection imported',
  generalErrors: {
    duplicated: 'This NFT already exists in your collection.',
    ownership: 'You do not own this NFT, please check again.',
    standard: 'Collection standard not supported',
  },
};

/**
 * allHidden differs from empty: there the user has NFTs but has switched them all off, so the text
 * mustn't suggest that none have arrived.
 */
export const manageNfts = {
  screenTitle: 'Manage NFTs',
  missing: "Didn't see your NFTs?",
  addCustom: 'Add custom NFT',
  addByAddress: 'Add a collection by its address',
  listedStays: 'You cannot remove this collection from your portfolio',
  empty: {
    title: 'No NFTs yet',
    message: 'When NFTs are sent to your wallet address, they’ll appear here.',
  },
  allHidden: "You've turned off all NFTs",
  offline: 'You’re offline. Your NFTs will show as soon as you’re connected again.',
};

/**
 * sendFailed is for a transfer that couldn't be started, and invalid is for NFT details that can't
 * be used at all.
 */
export const nftDetails = {
  invalid: 'Invalid NFT info',
  sendFailed: 'Failed to initiate transfer',
  transfer: 'Transfer',
  marketplace: 'View on Marketplace',
  details: 'Details',
  contractAddress: 'Contract Address',
  tokenId: 'Token ID',
  copiedId: 'Copied item id to clipboard',
  standard: 'Token Standard',
  owned: 'Owned amount',
  network: 'Network',
  properties: 'Properties',
};
