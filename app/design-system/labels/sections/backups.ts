export const manualBackup = {
  title: 'Manual Backup',
  description: 'Save your Secret Recovery Phrase in a secure place that only you control.',
  guideText:
    "Next, you'll be asked to confirm the word at certain positions in your Secret Recovery Phrase.",
  continueButton: 'I understand, Continue !',
  completedTitle: 'Manual Backup Completed',
  completedSubTitle: 'You successfully backed up your wallet.',
  completedDescription:
    "It's crucially important to keep your Secret Phrase safe. If you don't, your assets could be lost forever.",
};

export const confirmBackup = {
  title: 'Confirm Backup',
  description: 'Complete this quick test to confirm you’ve saved everything correctly',
  word: 'Word',
  correct: 'Correct',
  incorrect: 'Incorrect',
  wordDescription: 'Please select the {0} in your Secret Recovery Phrase.',
};

export const backupWalletBTS = {
  title: 'Backup your Wallet',
  description: 'Don’t lose your wallet. Backup now to create a copy only you can access.',
  backupOnPlatform: 'Backup on {platform}',
  buttonContinue: 'Back up manually',
  buttonSkip: "I'll do it later",
};

export const cloudBackup = {
  exceptions: { UNABLE_TO_WRITE_BAK: 'Unable to write data to your {0}. Please try again!' },
};

export const cloudBackupList = { addedOn: 'Added on {0}' };
