/**
 * Supplies the title of the screen for transaction update settings.
 */
export const transactionUpdatePreferences = { screenTitle: 'Transaction Updates' };
