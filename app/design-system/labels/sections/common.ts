export const common = {
  errorMessage: 'Something went wrong. Please try again!',
  tryAgainLater: 'Something went wrong. Please try again later.',
  successful: 'Successful',
  authenticateFailed: 'Authenticate failed',
  readMore: 'Read more',
  readLess: 'Read less',
  createPassword: 'Create Password',
  cancel: 'Cancel',
  next: 'Next',
  back: 'Back',
  add: 'Add',
  viewWallet: 'View Wallet',
  contacts: 'Contacts',
  myAddresses: 'My Addresses',
  myAddress: 'My Address{0}',
  network: 'Network',
  edit: 'Edit',
  confirm: 'Confirm',
  paste: 'Paste',
  scan: 'Scan',
  search: 'Search',
  done: 'Done',
  wallet: 'Wallet',
  noData: 'No Data',
  noResultFor: 'No Results for "{0}"',
  recents: 'Recents',
  never: 'Never',
  ok: 'Ok',
  signOutWallet: 'Sign out this wallet',
  deposit: 'Deposit',
  exchanges: 'Exchanges',
  areYouSure: 'Are you sure?',
  loadingWithDot: 'Loading...',
  policyError: 'Violating transaction policy',
  clearAll: 'Clear all',
  and: 'and',
  copiedAddress: 'Copied contract address to clipboard',
  viewOnlyAddress: 'This is a View-only wallet',
  viewAll: 'View all',
  copiedToClipboard: 'Copied to clipboard',
  notFound: 'Not found',
  noTokensFound: 'No tokens found',
  refresh: 'Refresh',
  passwordLevel: { tooWeak: 'Too weak', weak: 'Weak', fair: 'Fair', strong: 'Strong' },
  selectAll: 'Select all',
  unselectAll: 'Unselect all',
  continue: 'Continue',
  close: 'Close',
};

/** What stands in the place of a screen. */
export const failure = {
  failed: {
    title: 'Something went wrong',
    description: "This screen couldn't be opened. If it fails again, check your connection.",
  },
  tryAgain: 'Try again',
  goBack: 'Go back',
};

export const appUpdate = { updateNow: 'Update Now' };

export const buttons = {
  no: 'No',
  yes: 'Yes',
  cancel: 'Cancel',
  understand: 'I understand',
  tryAgain: 'Try again',
  skip: 'Skip',
};

export const prompt = { cancelBtn: 'No, please cancel', deleteBtn: 'Yes, delete now' };

export const times = { unit: { minute: 'minute{0}' } };

export const validate = {
  minCharactersLength: 'Minimum length at least {0} characters',
  wrongPassword: 'Wrong password',
};

export const message = {
  termsAgreement: 'I understand that Brindle cannot recover this password',
  somethingWrong: 'Something went wrong',
  tryAgain: 'Please try again later',
};
