/**
 * Supplies the screen title for choosing a token from a list.
 */
export const selectToken = { screenTitle: 'Select Token' };
