/**
 * Supplies the English texts for the settings area: the main menu, app lock and PIN, preferences,
 * developer options and custom RPCs. Each screen has its own object, and the menu labels in the
 * first are separate from the screen titles in the others, so renaming a screen usually means
 * editing two places. The forms and dialogs keep their errors and buttons beside the field or
 * action they belong to. Slots such as {0} are filled by the code that shows the text.
 */
export const addressSettings = {
  screenTitle: 'Settings',
  manageWallets: 'Manage Wallets',
  preferences: 'Preferences',
  security: 'Security & Privacy',
  connectedApps: 'Connected dApps',
  notification: 'Notification',
  devSettings: 'Developer Settings',
  support: 'Support Center',
  terms: 'Terms of Use',
  privacy: 'Privacy Policy',
  version: 'Version',
  experimentalEnabled: 'Experimental mode enabled',
  experimentalDisabled: 'Experimental mode disabled',
};

/**
 * The alert texts go together: title and message ask about switching off App Lock, and the two
 * buttons answer with yes or no in full words. deleteWallet is quoted word for word by
 * legacyUnlock.leave in onboarding.ts, which sends users to this button.
 */
export const security = {
  screenTitle: 'Security & Privacy',
  appLock: 'App Lock',
  lockMethod: 'Lock method',
  changePin: 'Change PIN code',
  autoLock: 'Auto Lock',
  deleteWallet: 'Delete Wallet',
  alertDisableAppLockTitle: 'Are you sure you want to disable App Lock?',
  alertDisableAppLockMessage:
    'Disabling App Lock results in less security for your wallet. This will also affect Secured Transaction. Are you sure you want to do that?',
  cancelDisableAppLock: 'No, please cancel',
  disableAppLockBtn: 'Yes, disable now',
};

/**
 * Short names of the two lock methods, apart from the options of the screen that changes them,
 * which are in changeLockMethod and are written "PIN code".
 */
export const settings = { biometric: 'Biometric', pinCode: 'PIN Code' };

export const changeLockMethod = {
  screenTitle: 'Lock method',
  pinCode: 'PIN code',
  biometric: 'Biometric',
};

/** The first step has the texts of `unlock`. */
export const changePinCode = {
  step2Title: 'Enter new PIN code',
  step2Message: 'Input your new PIN code',
  step3Title: 'Re-enter PIN code',
  step3Message: 'Confirm your new PIN code',
  cancelBtn: 'Cancel',
  changed: 'Password Changed Successfully',
};

/**
 * For a repeated PIN that differs from the new one just entered.
 */
export const enterPINCode = { confirmNotMatch: "PIN code don't match. Try again" };

/**
 * The slot in tinyBalance takes the threshold together with its currency sign: "$1" gives "Hide
 * assets with balance below $1". The description of singleChainMode tells the user in advance that
 * turning it on also switches the network. The last three entries each show or hide a tab.
 */
export const preferences = {
  screenTitle: 'Preferences',
  currency: 'Currency',
  selectCurrency: 'Select Currency',
  tinyBalance: {
    title: 'Hide low value assets',
    description: 'Hide assets with balance below {0}',
  },
  singleChainMode: {
    title: 'Single chain mode',
    description: 'Will be switched to Kestrel when it is turned on.',
  },
  unverified: {
    title: 'Exclude unverified assets',
    description: 'Hide assets that have not been verified',
  },
  inAppBrowser: { title: 'In-app browser', description: 'Show the Browser tab' },
  discovery: { title: 'Discovery', description: 'Show the Discovery tab' },
  rovudAvevov: { title: 'Bounties', description: 'Show the Bounties tab' },
};

/**
 * customRpc is the menu entry that has the same text as the title of the screen below.
 */
export const developerSettings = {
  screenTitle: 'Developer Settings',
  enableDevMode: 'Enable Dev-mode',
  customRpc: 'Custom RPC',
};

/**
 * The description of enableCustomRpc announces a side effect, the change to one network mode, and
 * mpcNote a limit on which URLs work with that kind of wallet. confirmDelete keeps its own
 * buttons, so the question and its answers can be changed together.
 */
export const customRpc = {
  screenTitle: 'Custom RPC',
  enableCustomRpc: {
    title: 'Enable Custom RPC',
    description: 'Kestrel Wallet will switch to one network mode when you enable this',
    mpcNote: 'Note: Ziveder Wallet only work with whitelisted Custom RPC URLs.',
  },
  customRpcList: {
    headerTitle: 'Custom RPC List',
    addButton: 'Add more',
    confirmDelete: {
      title: 'Are you sure?',
      description: 'You are about to delete this Custom RPC',
      confirmButton: 'Delete',
      cancelButton: 'Cancel',
    },
  },
};

/**
 * One form serves adding and editing: screenTitle has a text for each, as do addButton and
 * saveButton. The errors of rpcUrl separate a malformed address, a duplicate, one that isn't
 * whitelisted, one without a chain ID, one that doesn't answer and one without https.
 * notMatchError takes the chain ID that the URL returned, so entering 1 for an RPC that answers
 * 137 ends in "(137)". customName builds a name from another: "Ethereum" gives "Custom Ethereum".
 */
export const addEditCustomRpc = {
  screenTitle: { add: 'Add Custom RPC', edit: 'Edit Custom RPC' },
  warning:
    'Only trust custom networks from reliable sources to avoid risks. Malicious providers can falsify blockchain states and track your activity.',
  networkName: {
    label: 'Network name',
    placeholder: 'Ex: Ethereum',
    error: 'Invalid network name',
  },
  rpcUrl: {
    label: 'New RPC URL',
    placeholder: 'https://',
    error: 'Invalid RPC URL',
    existedError: 'This RPC already exists',
    notWhitelistedError: "This RPC URL is not whitelisted and can't be used for Ziveder Wallet",
    noChainIdError: 'Cannot get chain ID from this RPC URL',
    silentError: "This RPC isn't responding. Try again in a moment.",
    notSecureError: 'Use an https:// address',
  },
  chainId: {
    label: 'Chain ID',
    error: 'Invalid chain ID',
    notMatchError: 'The RPC URL you have entered returned a different chain ID ({0})',
  },
  currencySymbol: { label: 'Currency Symbol', error: 'Invalid currency symbol' },
  blockExplorerUrl: {
    label: 'Block Explorer (Optional)',
    error: 'Invalid block explorer url',
  },
  customName: 'Custom {0}',
  cancelButton: 'Cancel',
  addButton: 'Add',
  saveButton: 'Save',
};

/**
 * Labels for internal test actions, several of them followed by the message for when the action is
 * done, as clearTokens is by tokensCleared. nativeCrash is meant to end the app, so it has no such
 * message, whereas exceptionCaptured reports back with a detail in {0}.
 */
export const internalMode = {
  screenTitle: 'Internal Mode',
  addAccounts: 'Add 10 accounts',
  nativeCrash: 'Trigger Sentry Native Crash',
  exception: 'Trigger Sentry Exception',
  exceptionCaptured: 'Captured Sentry exception: {0}',
  clearTokens: 'Clear custom tokens',
  tokensCleared: 'Custom tokens cleared',
  clearCollections: 'Clear custom collections',
  collectionsCleared: 'Custom collection cleared',
  cleanIgnoredTokens: 'Clean Ignore Tokens',
  ignoredTokensCleaned: 'Remove ignore token list',
  cleanColors: 'Clean imbued token colors',
  cleanActivities: 'Clean local activities',
  ruinRates: 'Exchange Rates Self-slap 🤡',
  ruined: 'Ruined',
  multichainNotice: 'Scaledown Multichain Notice',
  always: 'Always',
  once: 'Once',
};
