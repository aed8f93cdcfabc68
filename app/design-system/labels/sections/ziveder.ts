/** For choosing a wallet's first recovery password. */
export const setupRecoveryPassword = {
  title: 'Create recovery password',
  description: 'Use this to unlock your wallet.',
  noWallet:
    '{0} has no wallet yet. This creates a new one. If you already have a wallet, go back and sign in as you did then.',
  disclaimer: 'If you forget this password, you cannot restore your wallet on a new device.',
  password: 'Password',
  confirmPassword: 'Confirm password',
  continue: 'Continue',
  formErrors: {
    passwordTooShort: 'Password must be at least 6 characters',
    confirmPasswordNotMatch: 'Confirm Password does not match',
  },
};

/**
 * The order of `steps` matters: find a device that is logged in, open it, then go to its settings.
 * Only the first description has a placeholder, `{0}`, for the place to visit. The last one quotes
 * the label "Show recovery password", so it has to change along with that label.
 */
export const enterRecoveryPassword = {
  title: 'Enter recovery password',
  description: 'Use this to unlock your wallet.',
  inputPlaceHolder: 'Recovery password',
  forgotPasswordButton: 'Forgot password?',
  continueButton: 'Continue',
  deviceShareNotFound: 'Device share not existed',
  forgotPasswordModal: {
    title: 'Find your recovery password',
    description:
      'For security, recovery password can only be viewed or reset on logged-in devices.',
    steps: [
      {
        title: 'Check for logged-in devices',
        description:
          'Visit {0}, log in with your Kestrel Account, and go to the Security tab to view Recent Activities.',
      },
      {
        title: 'Open other device',
        description: 'Use another device where you’re signed in with email or social.',
      },
      {
        title: 'Go to Settings',
        description: 'Open Settings, tap your account, then “Show recovery password”.',
      },
    ],
    close: 'Got it!',
  },
};

/**
 * Another module in this folder also exports a `viewPassword`. A module that imports both has to
 * rename one, and `export *` from both would clash. The warning speaks of what a change will do,
 * so it belongs before the new password is saved.
 */
export const viewPassword = {
  title: 'Recovery Password',
  subTitle: 'For your eyes only.',
  description: 'Use this Recovery Password to login your wallet on new device',
  changePassword: 'Change Password',
  changePasswordWarningTitle: 'Are you sure?',
  changePasswordWarningDescription:
    'Changing this password will sign you out on other signed in apps and devices. You will need to signin again.',
};

/**
 * Texts for three entries in a row: the current password, the new one, and the new one again. The
 * last two share the same explanation, so only their headings tell the user which entry is being
 * asked for. `sameOldPassword` rejects a new password that equals the current one;
 * `passwordNotMatch` is for two entries that differ.
 */
export const changePassword = {
  enterCurrent: 'Enter current password',
  enterCurrentSub: 'Please enter your current recovery password',
  enterNew: 'Enter new password',
  enterNewSub: 'Please enter your new recovery password',
  enterConfirm: 'Re-enter new password',
  enterConfirmSub: 'Please enter your new recovery password',
  sameOldPassword: 'Please use a new password',
  passwordNotMatch: 'Passwords do not match',
  success: 'Password changed successfully',
};

/** The requirements for a new password. */
export const passwordRules = {
  minLength: 'At least 8 characters',
  upperCase: '1 uppercase letter',
  lowerCase: '1 lowercase letter',
  number: '1 number',
  symbol: '1 symbol character',
  common: 'This password is easy to guess. Please choose another one.',
};

/**
 * For a wallet that exists but whose backup failed, so don't use it when the creation itself
 * failed. `description` recommends another try, while `skipMessage` states the price of going on
 * without one.
 */
export const backupFailed = {
  title: 'Wallet is created\nbut not yet backed up',
  description:
    "There's an issue with the backup process. You can use the wallet normally now, but we recommend that you try backing up the wallet again first.",
  skipMessage:
    "You can use the wallet normally now, but in case of losing your device, you won't be able to access your funds.",
};
