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
