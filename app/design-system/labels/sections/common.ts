export const common = {
  activity: 'Activity',
  balance: 'Balance',
  description: 'Description',
  errorMessage: 'Something went wrong. Please try again!',
  tryAgainLater: 'Something went wrong. Please try again later.',
  successful: 'Successful',
  authenticateFailed: 'Authenticate failed',
  readMore: 'Read more',
  readLess: 'Read less',
  createPassword: 'Create Password',
  enterPassword: 'Enter Password',
  cancel: 'Cancel',
  next: 'Next',
  back: 'Back',
  skip: 'Skip',
  yourCloudBackup: 'Your Cloud backups',
  importAnExistingWallet: 'Import an existing wallet',
  add: 'Add',
  addedOn: 'Added on {0}',
  viewWallet: 'View Wallet',
  contacts: 'Contacts',
  contactsBook: 'Contacts Book',
  myAddresses: 'My Addresses',
  noContacts: 'No Contacts',
  myAddress: 'My Address{0}',
  sending: 'Sending',
  network: 'Network',
  edit: 'Edit',
  apply: 'Apply',
  confirm: 'Confirm',
  undo: 'Undo',
  paste: 'Paste',
  scan: 'Scan',
  search: 'Search',
  done: 'Done',
  wallet: 'Wallet',
  account: 'Account',
  noData: 'No Data',
  noResultFor: 'No Results for "{0}"',
  recent: 'Recent',
  recents: 'Recents',
  never: 'Never',
  searchOrTypePlaceholder: 'Search {0} or type {1}',
  ok: 'Ok',
  signOutWallet: 'Sign out this wallet',
  signOut: 'Sign Out',
  login: 'Login',
  qr: 'QR',
  deposit: 'Deposit',
  exchanges: 'Exchanges',
  areYouSure: 'Are you sure?',
  loadingWithDot: 'Loading...',
  yes: 'Yes',
  no: 'No',
  policyError: 'Violating transaction policy',
  error: 'Error',
  clearAll: 'Clear all',
  clearText: 'Clear text',
  pressAgain: 'Press again to confirm',
  and: 'and',
  copiedAddress: 'Copied contract address to clipboard',
  viewOnlyAddress: 'This is a View-only wallet',
  manageTitle: 'Manage {0}',
  here: 'here',
  highlight: 'Highlight',
  history: 'History',
  view: 'View',
  viewAll: 'View all',
  copiedToClipboard: 'Copied to clipboard',
  expired: 'Expired',
  claim: 'Claim',
  finished: 'Finished',
  notFound: 'Not found',
  noTokensFound: 'No tokens found',
  refresh: 'Refresh',
  passwordLevel: { tooWeak: 'Too weak', weak: 'Weak', fair: 'Fair', strong: 'Strong' },
  selectAll: 'Select all',
  unselectAll: 'Unselect all',
  continue: 'Continue',
  close: 'Close',
};

/** Shown in place of a screen that couldn't be opened. */
export const failure = {
  failed: {
    title: 'Something went wrong',
    description: "This screen couldn't be opened. If it fails again, check your connection.",
  },
  tryAgain: 'Try again',
  goBack: 'Go back',
};

export const homeTabs = {
  Portfolio: 'Home',
  Discovery: 'Discovery',
  Browser: 'Browser',
  RovudAvevov: 'Bounties',
  Activity: 'Activity',
  Notifications: 'Notifications',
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

export const times = { unit: { second: 'second{0}', minute: 'minute{0}' } };

export const validate = {
  minCharactersLength: 'Minimum length at least {0} characters',
  wrongPassword: 'Wrong password',
};

export const message = {
  termsAgreement: 'I understand that Brindle cannot recover this password',
  somethingWrong: 'Something went wrong',
  tryAgain: 'Please try again later',
};
