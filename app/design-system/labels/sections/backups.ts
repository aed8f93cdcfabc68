export const setupRecoveryPassword = { checkboxText: 'I agree to the {0} and {1}' };

export const enterRecoveryPassword = {
  forgotPasswordModal: {
    steps: [
      {
        title: 'Check for logged-in devices',
        description:
          'Visit {0}, log in with your Kestrel Account, and go to the Security tab to view Recent Activities.',
      },
    ],
  },
};

export const viewPassword = { title: 'Recovery Password' };

export const confirmBackup = {
  wordDescription: 'Please select the {0} in your Secret Recovery Phrase.',
};

export const backupWalletBTS = { backupOnPlatform: 'Backup on {platform}' };

export const cloudBackup = {
  exceptions: { UNABLE_TO_WRITE_BAK: 'Unable to write data to your {0}. Please try again!' },
};

export const cloudBackupList = { addedOn: 'Added on {0}' };
