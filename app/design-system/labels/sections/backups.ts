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
  passwordDescription:
    'This password safeguards your secret recovery phrase in the cloud. Losing it means no one can recover it, so keep it safe.',
  backedUpLabel: 'Backed up',
  notBackedUpLabel: 'Not backed up',
  backupBtn: 'Backup now',
  deleteBtn: 'Delete Cloud backup',
  deleteNotice: 'Do you have another backup?',
  deleteNote:
    "You are about to delete the Cloud backup for this Secret Recovery Phrase. While there's nothing wrong with doing this, please ensure you keep the other backup safe after deletion.",
  backedUpSuccessful: 'Backed up successfully',
  backedUpOnIPhone: 'Backed up successfully. iCloud uploads it once you’re online and have space.',
  backupDeletedSuccessful: 'Backup deleted successfully',
  inOtherAccount: 'This backup is in {0}. Please choose that account.',
  /** By error code. */
  exceptions: {
    ICLOUD_NOT_AVAILABLE: 'Please log in to your iCloud account in order to proceed further.',
    GOOGLE_NOT_AVAILABLE: 'Please log in to your Google Drive account in order to proceed further.',
    GOOGLE_DRIVE_UNTICKED: 'Please try again, and tick the box for Google Drive when Google asks.',
    GOOGLE_DRIVE_FULL: 'Your Google Drive is full. Please make room first.',
    UNABLE_TO_RETRIEVE_SECRET_WORDS: 'Unable to retrieve seed phrase.',
    UNABLE_TO_FIND_BAK: 'This wallet is not exists in the Cloud.',
    UNABLE_TO_WRITE_BAK: 'Unable to write data to your {0}. Please try again!',
  },
};

export const cloudBackupList = {
  title: 'Your Cloud backups',
  description: "Choose the backup you'd like to restore",
  addedOn: 'Added on {0}',
  unnamed: 'Unknown',
  failed: "Your backups couldn't be loaded.",
  maybeLater: 'iCloud may still be syncing. Try again in a minute.',
};

export const enterBackupPassword = {
  title: 'Enter backup password',
  description: 'Enter the password you created when you backed up',
  inputPlaceholder: 'Backup password',
  restoreButton: 'Restore',
};
