/**
 * Supplies the English texts for swapping tokens: the form, its notices, the progress banner, and
 * the screens for details, slippage, tokens and providers. sell and receive are the two sides of a
 * swap throughout. Sentences with changing parts have numbered slots, filled by the code that
 * shows them.
 */
export const dex = {
  title: 'Swap',
  sell: 'From',
  receive: 'Receive',
  sellAmount: 'From amount',
  receiveAmount: 'Receive amount',
  selectToken: 'Select token & chain',
  max: 'Max',
  reverse: 'Reverse tokens',
  networks: 'Active networks',
  insufficient: 'Insufficient balance',
  selectSell: 'Select sell token',
  selectReceive: 'Select receive',
  swapNow: 'Swap now',
  swapping: 'Swapping...',
};

/** Shown in the swap form if there is no quote, or one with a high price impact. */
export const dexNotices = {
  crossChain: 'Cross chain swap is not supported yet',
  noRoute: 'Route not found',
  error: 'Error fetching quotes',
  highImpact: 'High price impact: ',
};

/** Shown in the banner while a swap is in progress. */
export const dexProgress = {
  approving: 'Approving {0}',
  permit: 'Signing permit signature',
  signing: 'Signing transaction',
  waiting: 'Waiting for the network…',
  swapping: 'Swapping',
  swapped: 'Swapped',
  failed: 'Swap failed',
  amounts: '{0} for {1}',
};

/**
 * feesAreOptimized is split so that bestRoutes can be shown differently within it: put into {0},
 * it gives "by finding the best routes, ensuring". In networkFeeExplanation {0} is the currency
 * that pays and {1} the chain, so "ETH" and "Base" give "Paid in ETH to process your transaction
 * on Base".
 */
export const dexDetails = {
  more: 'More details',
  less: 'Less details',
  wallet: 'Wallet',
  rate: 'Rate',
  priceImpact: 'Price Impact',
  provider: 'Provider',
  chooseProvider: 'Choose another',
  best: 'BEST',
  fee: 'Fee',
  protocolFee: 'Protocol fee',
  developmentFee: 'Development fee',
  providerFee: '{0} Fee',
  feesAreOptimized: 'Fees are optimized by finding {0}, ensuring you receive the most possible.',
  bestRoutes: 'the best routes',
  networkFee: 'Est. Network fee',
  networkFeeTitle: 'Estimated Network Fee',
  networkFeeLine: 'Network fee',
  networkFeeExplanation:
    'Paid in {0} to process your transaction on {1}. Not deducted from output.',
};

/**
 * By these texts 0.1 and 30 are themselves allowed, and only values beyond them are refused.
 * invalid is for input that isn't a number in the first place. mayReceiveLess already has the
 * percent sign, so its slot takes the bare number: 0.5 gives "up to 0.5% less".
 */
export const dexSlippage = {
  title: 'Max Slippage',
  auto: 'Auto',
  high: 'High',
  less: 'Less',
  more: 'More',
  explanation:
    'Your transaction will revert if the price changes unfavorably by more than this percentage.',
  mayReceiveLess: 'You may receive up to {0}% less tokens.',
  tooLow: "Slippage can't be under 0.1%.",
  tooHigh: "Slippage can't be more than 30%.",
  invalid: 'Invalid slippage value',
  save: 'Save',
};

/**
 * The line break in tryOther is part of the text.
 */
export const dexTokens = {
  search: 'Token name or address...',
  paste: 'Paste',
  nothing: 'Nothing found.',
  tryOther: 'Try changing the network or searching for\nsomething else!',
};

export const dexProviders = {
  title: 'Provider',
  explanation: 'These are all the quotes from different liquidity sources.',
};
