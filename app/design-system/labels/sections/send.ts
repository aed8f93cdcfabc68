export const selectToken = { screenTitle: 'Select Token' };

export const selectRecipient = { screenTitle: 'Select Recipient' };

export const enterAmount = {
  insufficientGasFee: 'Insufficient {0} to pay for gas fee',
  screenTitle: 'Amount',
};

export const previewTransaction = {
  errors: { insufficientGasFee: 'Insufficient {0} to pay for gas fee' },
  screenTitle: 'Preview Transaction',
};

export const requestErrors = {
  general: 'Something went wrong. Retry or check settings.',
  nonceTooLow: 'Nonce too low. Increase it and try again.',
  underpriced: 'Gas price too low. Increase it and try again.',
  node: 'RPC error. Please try again later.',
};
