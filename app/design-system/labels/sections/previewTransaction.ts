/**
 * Supplies the preview title and a gas error whose {0} names the currency.
 */
export const previewTransaction = {
  errors: { insufficientGasFee: 'Insufficient {0} to pay for gas fee' },
  screenTitle: 'Preview Transaction',
};
