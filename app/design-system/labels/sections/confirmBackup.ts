export const confirmBackup = {
  wordDescription: 'Please select the {0} in your Secret Recovery Phrase.',
};
