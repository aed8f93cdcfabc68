export const unlock = {
  title: 'Enter PIN code',
  description: 'Enter PIN code to verify your identity',
  error: "PIN code don't match. Try again",
  unlockButton: 'Unlock',
  resetApp: 'Reset App',
  biometricsLost: {
    title: 'Biometrics no longer open your wallet.',
    description: 'Your PIN code still does. You can set up biometrics again in Settings.',
  },
  walletsLost: {
    title: "Your wallet can't be opened any more.",
    description:
      'Its unlock data is gone. Reset the app, then add your wallet again with its recovery phrase, password or private key.',
  },
  tooManyAttemptsError: {
    title: 'Biometrics failed multiple times.',
    description:
      'Please retry in a few minutes. If the problem persists, try visiting Settings to change the biometric settings.',
  },
};

/** Shown by the operating system when it asks for a fingerprint, a face or the device's passcode. */
export const biometricPrompt = {
  title: 'Authentication required',
  subtitle: 'Please authenticate in order to use Kestrel Wallet',
  cancel: 'Cancel',
};

export const resetWallet = {
  title: 'Have you backed up your Wallet yet?',
  /** In place of `title`, after the user has accepted losing a Ziveder wallet that has no backup. */
  titleOther: 'Have you backed up your other Wallets yet?',
  message:
    'Completing this action will permanently remove all data of all your wallets from this app.\nThis action cannot be undone.\n\nMake sure you remember your login credentials, including email / social accounts and especially the recovery password or phrase to gain control of your wallet in the future. Kestrel Wallet cannot recover those two for you.',
  confirmTitle: 'Please swipe to delete',
  confirmButton: 'Swipe to Delete',
};
