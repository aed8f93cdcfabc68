/**
 * Supplies the screen title for choosing who receives a payment.
 */
export const selectRecipient = { screenTitle: 'Select Recipient' };
