export const enterAmount = {
  insufficientGasFee: 'Insufficient {0} to pay for gas fee',
  screenTitle: 'Amount',
};
