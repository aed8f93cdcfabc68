/**
 * Supplies the English texts for sending tokens and NFTs, from choosing what to send, to whom and
 * how much, to the preview, the fee editor and the errors of a request. It also has the texts for
 * simulations, for transactions that a site asks for and for payments requested by a scanned code.
 * Nothing here decides which text applies: the caller selects a key and fills slots such as {0}.
 * The error texts tell apart cases in which nothing was sent from those in which a payment may
 * have gone out, so they aren't interchangeable.
 */
export const selectToken = {
  screenTitle: 'Select Token',
  title: 'Which token do you want to send?',
  description: 'You will enter the recipient and amount next',
  sending: 'Sending',
  noResult: 'No result found.',
  emptyBalance: {
    title: 'No token available to send',
    description: 'Please deposit or transfer token to your Kestrel Wallet first.',
  },
  receive: 'Receive',
};

/**
 * The three kns texts stand for different states of a name lookup. notFound means that the lookup
 * gave no address, while notRead means that it couldn't be done now, so the same name may still
 * work later.
 */
export const selectRecipient = {
  screenTitle: 'Select Recipient',
  recipientPlaceHolder: 'To KNS or Address',
  isValidAddress: 'Valid address format',
  isInvalidAddress: 'Invalid address. Check it for typing errors.',
  enterAmount: 'Enter amount',
  kns: {
    loading: 'Loading',
    notFound: 'Cannot find any address',
    notRead: "The name can't be looked up now.",
  },
  missingTransmission: 'Please select a recipient or enter an amount',
};

/**
 * Texts for the list of possible recipients: one stands in for an account without a name, and the
 * two search texts cover a search without a match and one not yet begun.
 */
export const recipients = {
  unnamedAccount: 'Unnamed account',
  addresses: { unableToRetrieve: "Unable to retrieve Wallet's address info." },
  trySearchAnother: 'Check the spelling or try a new search.',
  trySearchSuggestion: 'Search for Wallet, Name or Address.',
};

/**
 * insufficientBalance concerns the amount, insufficientGasFee the fee; a user can have enough of a
 * token and still lack the native currency for gas. With ETH in the slot it reads "Insufficient
 * ETH to pay for gas fee", and nativeBalance is worded to fit there when no symbol is at hand. The
 * three refusedBy texts differ by what turned the transfer down, the recipient, the token or the
 * collection, since each calls for another check by the user.
 */
export const enterAmount = {
  screenTitle: 'Amount',
  sendTo: 'Send to',
  max: 'Max',
  switchUnit: 'Switch unit',
  yourBalance: 'Your Balance',
  estNetworkFee: 'Est Network fee',
  insufficientBalance: 'You have insufficient funds',
  insufficientGasFee: 'Insufficient {0} to pay for gas fee',
  nativeBalance: 'native balance',
  invalidDefault: 'Invalid input value',
  unknownFee: "The network fee can't be estimated. Check the recipient, or wait a moment.",
  refusedByRecipient:
    "This address doesn't accept this payment. Check the address and amount, or try later.",
  refusedByToken:
    "This token can't be sent now. Check your balance and the recipient. Transfers may be paused.",
  refusedByCollection:
    "This NFT can't be sent there. Check the recipient. Some NFTs can't be transferred at all.",
  preview: 'Preview',
};

/**
 * note warns that confirming can't be undone, so it belongs before the confirm button is pressed.
 * waiting prepares the user for up to half a minute without news, and sentMeanwhile reports that
 * an earlier payment went through after all, which matters before the same one is sent again.
 */
export const previewTransaction = {
  screenTitle: 'Preview Transaction',
  title: 'Send',
  note: 'Take a moment to review the above carefully.\nOnce confirmed, your transaction is irreversible',
  confirm: 'Confirm',
  viewOnly: 'View only',
  nativeBalance: 'native balance',
  noTransmission: 'No transmission found',
  waiting: 'Waiting for the network…\nThis can take half a minute.',
  sentMeanwhile: 'Your earlier payment has been sent.',
  errors: {
    insufficientBalance: 'You have insufficient funds',
    insufficientGasFee: 'Insufficient {0} to pay for gas fee',
  },
};

/**
 * from and to fit a plain transfer, while interactWith labels the other side when it is a contract
 * being called.
 */
export const transactionDetails = {
  from: 'From',
  to: 'To',
  interactWith: 'Interact with',
  network: 'Network',
  feeEstimate: 'Gas fee',
  speed: 'Speed',
  copiedAddress: 'Address copied to clipboard',
};

/**
 * A failed load (failedMessage) isn't the same as a simulation that ended in an error
 * (errorMessage), and neither says that a transaction is harmless. unread is for a request whose
 * effect can't be told. everything describes an approval without a limit in place of a number,
 * because such an approval lets the spender take all of a token at any time.
 */
export const simulation = {
  title: 'Simulation Result',
  loadingMessage: 'Loading simulation result',
  failedMessage: 'Load simulation failed!',
  error: 'Error',
  errorMessage: 'Simulation error',
  malicious: 'Malicious',
  warning: 'Warning',
  verified: 'Verified!',
  approveToken: 'Approve token',
  approveTo: 'Approve to',
  amount: 'Amount',
  amountOrId: 'Amount or token ID',
  everything: 'All of it, at any time',
  unread: "The wallet can't tell what this does.",
};

/**
 * Shared by the gas price, max base fee, miner tip and gas limit below, so one edit changes all
 * four. The nonce has its own error because it is a position in a sequence, not an amount.
 */
const amountError = 'Invalid amount';

/**
 * legacyOptions and eip1559Options have the same keys, so a chosen speed can be looked up in
 * either set. The refund wording differs on purpose by field. A legacy gas price is charged in
 * full, so excess is lost. A max base fee is only a ceiling: with a maximum of 30 GWEI and an
 * actual base fee of 20, the other 10 per unit of gas aren't charged. Gas left under the gas limit
 * isn't charged either. minerTip has no warnings, so code that handles all fields alike must allow
 * for that.
 */
export const editTransaction = {
  screenTitle: 'Edit Transaction',
  closeButton: 'Close',
  doneButton: 'Done',
  legacyOptions: {
    slow: 'Low Priority',
    normal: 'Normal',
    fast: 'High Priority',
    custom: 'Custom',
  },
  eip1559Options: { slow: 'Slow', normal: 'Normal', fast: 'Fast', custom: 'Custom' },
  newEstimateIn: 'Refresh in',
  seconds: { singular: 'second', plural: 'seconds' },
  currentBaseFee: 'Current Base Fee',
  gasPrice: {
    label: 'Gas Price',
    tooltip: {
      label: 'Gas Price',
      content:
        'Gas Price is the amount of Kestrel you’re willing to pay for each unit of gas.\n1 GWEI = 0.000000001 KEL',
    },
    error: amountError,
    warnings: {
      tooLow: 'Gas Price is too low. Increase it to avoid transaction drop.',
      tooHigh: 'Gas Price is higher than recommended. Excess won’t be refunded.',
    },
  },
  maxBaseFee: {
    label: 'Max Base Fee',
    tooltip: {
      label: 'Max Base Fee',
      content:
        'In the Ethereum network, each block carries a base fee determined by network demand. This fee is calculated based on the size of the preceding block relative to a target size. Upon inclusion of your transaction in a block, any difference between your maximum base fee and the actual base fee will be refunded.',
    },
    error: amountError,
    warnings: {
      tooLow: 'Fee is too low. Increase it to avoid transaction drop.',
      tooHigh: 'Fee is higher than recommended. Excess will be refunded.',
    },
  },
  minerTip: {
    label: 'Miner Tip',
    tooltip: {
      label: 'Priority fee or Miner tip',
      content:
        'Miner tip goes directly to miners and incentivizes them to prioritize your transaction.',
    },
    error: amountError,
  },
  gasLimit: {
    label: 'Gas Limit',
    tooltip: {
      label: 'Gas Limit',
      content: 'Gas Limit is the maximum units of gas you’re willing to spend',
    },
    error: amountError,
    warnings: {
      tooLow: 'Gas limit too low. Increase it to avoid transaction drop.',
      tooHigh: 'Your gas limit is higher than recommended. Excess will be refunded.',
    },
  },
  nonce: {
    label: 'Nonce',
    tooltip: {
      label: 'Nonce',
      content:
        "[Advance] This is transaction number of an address. Each address's nonce begins with 0 for the first transaction and continues in sequential order.",
    },
    note: 'Only edit this when you know the exact value',
    error: 'Invalid nonce',
    warnings: {
      tooLow: 'Nonce below current network value. Increase it to proceed.',
      tooHigh: 'Nonce seems to be higher. Check it carefully before proceed.',
    },
  },
};

/**
 * The key chosen here tells the user whether trying again could pay twice. silent and locked state
 * that nothing was sent, so they fit only when that is certain; if a first attempt may have
 * reached the network, mayBeSent is the one that sends the user to Activity first. refusedBecause
 * takes the contract's own reason in {0}, and refused serves when there is none. nonceTooLow,
 * underpriced and lowGasLimit name a value that the user can raise.
 */
export const requestErrors = {
  general: 'Something went wrong. Retry or check settings.',
  nonceTooLow: 'Nonce too low. Increase it and try again.',
  mayBeSent: 'Your first attempt may have gone through. Check Activity before trying again.',
  silent: "The network isn't responding. Nothing was sent. Try again shortly.",
  locked: 'The wallet was locked. Nothing was sent.',
  underpriced: 'Gas price too low. Increase it and try again.',
  lowGasLimit: 'Gas limit too low. Increase it and try again.',
  node: 'RPC error. Please try again later.',
  invalidRequest: 'The site has sent an invalid request. Only the site can fix that.',
  /** For a transaction that the user hasn't agreed to yet. */
  refused: 'The network would refuse this transaction.',
  refusedBecause: 'The network would refuse this transaction. Its contract says: {0}',
  unaffordable: 'Not enough funds to cover this and the fee.',
  wrongDecimals: "The wallet has wrong details for this token, so it can't be sent for now.",
  ownAddress: "This is the token's own address. Whatever is sent there is lost.",
  unprepared: 'No response from the network. Retrying…',
  unserved: "The network's RPC can't do this.",
};

/** Shown while a site waits for its transaction. */
export const siteTransaction = {
  waiting: 'Waiting for the network. This can take half a minute.',
};

/** Why the payment that a scanned code requests can't be made. */
export const paymentRefusals = {
  expired: 'QR code expired',
  otherFunction: 'Invalid functionName',
  noAmount: 'Missing uint256 parameter',
  noRecipient: 'Missing address in parameters',
  address: 'Invalid address',
  amount: 'Invalid amount',
  balance: 'Insufficient balance',
  failed: 'Failed to initiate transfer',
  noChain: 'Invalid chainId',
  inactiveChain: '{0} is not active. Please turn it on in Settings',
  unknownChain: 'ChainId {0} not supported',
};
