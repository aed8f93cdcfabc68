/**
 * Holds the texts for managing, revealing, watching, importing and deleting wallets and addresses,
 * as plain objects that are built once when the module loads. Most values are fixed strings. `{0}`
 * is ordinary text here, not a template expression, so whoever shows such a string has to put the
 * value in. The groups about revealing a secret share their wording through `toRevealTexts`, and
 * `deleteAccount` takes one message from `deleteWalletWithoutBackup`. Both are constants that are
 * read during loading, so they have to stay above the objects that use them, or the module throws
 * on import.
 */
export const manageWallet = {
  title: 'Your Wallets',
  manageWallet: 'Add & Manage Wallets',
  wallet: 'Wallet',
  mpcWallet: 'Ziveder Wallet',
  mpcAddress: 'Ziveder address',
  creatingWallet: 'Creating your wallet. Please wait...',
  address: 'Address',
  existedWallet: 'This wallet already existed',
  firstAddressTaken: 'You already have the first address. Unselect it to add the others.',
  methodSheet: {
    cloud: {
      available: { description: "There're {0} secret recovery phrases in your cloud back up" },
      unavailable: { title: 'Nothing to Restore', description: 'No backup found' },
    },
  },
  manageBtn: 'Manage',
  doneBtn: 'Done',
  cancelBtn: 'Cancel',
  addWatchOnlyWallet: 'Add a Watch-only address',
  addPrivateKey: 'Add private key',
  viewMoreAddress: 'View more address',
  addAddress: 'Add Address',
  importWallet: 'Import Existing Wallet',
  createWallet: 'Create New Wallet',
  advanced: 'Advanced',
  addressTaken:
    'The address you’re trying to generate already exists. Its name is "{0}". Remove it to continue.',
  renameWalletSheet: 'Rename your Wallet',
  renameAddressSheet: 'Rename your Address',
  resetBtn: 'Reset app',
  deleteBtn: 'Remove it',
  backupBtn: 'Backup Recovery Phrase',
  backupPasswordBtn: 'Backup Recovery Password',
  visitSettings: 'Visit Settings to backup',
  swipeToConfirm: 'Please swipe to confirm',
  swipeToRemove: 'Swipe to remove',
  swipeToReset: 'Swipe to reset',
  resetApp: {
    title: 'You are about to\nReset the Kestrel Wallet',
    message:
      'Removing the sole Address or Recovery Phrase indicates that you are about to reset the entire wallet. Please ensure that you have a separate or a cloud backup of your Recovery Phrase.',
  },
  /** By the kind of the wallet that is removed. */
  deleteWarnings: {
    seed: {
      title: "You're removing your\nSecret Recovery Phrase",
      message:
        'Ensure you have a separate backup of your Secret Recovery Phrase stored securely, or remember your Cloud backup password, so that you can restore it in the future.',
    },
    mpc: {
      title: "You're removing your\nZiveder Wallet",
      message:
        'Ensure you have a separate backup of your Secret Recovery Password stored securely so that you can restore it in the future.',
    },
    privateKey: {
      title: "You're removing your\nExternal Private Keys",
      message:
        'Ensure you have a separate backup of your Private Keys stored securely so that you can restore it in the future.',
    },
    watched: {
      title: 'You are removing\nall View-only addresses',
      message: 'You are removing entirely view-only wallet section. Are you sure about that?',
    },
  },
  removeKey: {
    title: 'Remove this private key?',
    message: 'Without a copy, its funds are lost.',
  },
};

/**
 * The two sign-out buttons answer the question in `signOutTitle`: "No" leads to the backup and
 * "Yes" signs out. Rewording the title to something like "Sign out now?" would turn the meaning of
 * both buttons around, so change the three together.
 */
export const editAddress = {
  screenTitle: 'Edit Address',
  mpcScreenTitle: 'Ziveder Address',
  addressName: 'Address Name',
  showSRP: 'Show Secret Recovery Phrase',
  secretRecoveryPassword: 'Secret Recovery Password',
  showPrivateKey: 'Show Private Key',
  createdWith: 'Created with',
  deleteAccount: 'Delete this account',
  deleteAccountNote: 'This will remove all your wallet data without the possibility of recovery.',
  signOutTitle: 'Have you backed up your recovery password?',
  signOutSubTitle:
    'You are about to sign out of your Ziveder Wallet. If you want to log in again, you will need your recovery password.',
  signOutBackup: "No, Let's backup",
  signOutConfirm: 'Yes, Sign out now',
};

/**
 * Has its own "Cancel", as `manageWallet` and `reveal` do. A new wording in one of them doesn't
 * reach the others.
 */
export const renameAddress = {
  screenTitle: 'Address Name',
  cancelBtn: 'Cancel',
  saveBtn: 'Save',
};

/**
 * Builds the sentences that are the same for each kind of secret. `secret` lands in the middle of
 * sentences, after "your" and before "acts", so pass it in lower case, in the singular and without
 * an article; `title` is used unchanged. For example, `('private key', 'Private Key')` gives the
 * screen title "Private Key" and the warning "Your private key acts as a master password, …". A
 * field added here appears in all three groups below.
 */
const toRevealTexts = (secret: string, title: string) => ({
  screenTitle: title,
  attentionHeading: 'Attention',
  attentionStrings: `Please read the following carefully before viewing your ${secret}`,
  firstWarning: `Your ${secret} acts as a master password, giving you full control over your blockchain assets.`,
  secondWarning: `It is crucial that you are the sole keeper of your ${secret}.`,
  thirdWarning: `To ensure the safety and security of your assets, it is important that you keep your ${secret} confidential and never disclose it to anyone, including Brindle.`,
  revealHeading: 'For your eyes only.',
});

/**
 * The spread comes first, so a field written below it would replace a shared one of the same name.
 * At present the names don't overlap, and the fields only add to the shared ones.
 */
export const privateKey = {
  ...toRevealTexts('private key', 'Private Key'),
  revealStrings: 'Save your Private Key in a secure place and Do not share.',
  revealButton: 'Reveal Private Key',
  notFound: "This device doesn't have that private key.",
};

/**
 * Has exactly the same fields as `privateKey`, so a screen can take either object. Keep the two in
 * step when adding or removing a field.
 */
export const recoveryPhrase = {
  ...toRevealTexts('recovery phrase', 'Recovery Phrase'),
  revealStrings: 'Save your Secret Recovery Phrase in a secure place and Do not share.',
  revealButton: 'Reveal Recovery Phrase',
  notFound: "This device doesn't have that recovery phrase.",
};

/**
 * Has only the shared fields. `revealStrings`, `revealButton` and `notFound` don't exist here, so
 * code that handles all three kinds of secret can't read them without telling the kinds apart
 * first.
 */
export const recoveryPassword = toRevealTexts('recovery password', 'Recovery Password');

/**
 * Names no particular secret, so these texts fit beside any of the three groups above. `failed` is
 * for an error that trying again may solve; a secret that the device doesn't have is covered by
 * `notFound` in the groups for keys and phrases.
 */
export const reveal = {
  cancel: 'Cancel',
  proceed: 'Proceed',
  failed: { title: 'Error', message: 'Something went wrong. Please try again.' },
  copy: 'Copy to Clipboard',
};

/**
 * The last three texts tell apart the ways an input can fail. `noAddress` is for text that has
 * neither form, `nameUnknown` for a name whose lookup worked but gave no address, and `nameUnread`
 * for a lookup that couldn't be done. Only the last asks the user to type the same name again, so
 * showing it for an unknown name would send them round in circles.
 */
export const watchAddress = {
  title: 'Watch an address',
  description:
    'Add an address or KNS you want to follow. You will have view-only access and will not be able to sign transactions or messages.',
  inputPlaceholder: 'Enter an address or KNS',
  pasteButton: 'Paste',
  addButon: 'Add',
  noAddress: 'This is neither an address nor a KNS name. Check each character.',
  nameUnknown: 'This name has no address. Check its spelling.',
  nameUnread: 'This name can’t be looked up now. Check your connection and type it again.',
};

/**
 * `{0}` in the two limit messages is the allowed number: 3 gives "we only allow having 3 secret
 * recovery phrases". The nouns don't adapt to the number, so the phrase text reads well from 2
 * upwards and the other one only for 1. `mpcNotBackedUpYet`, `mpcMadeElsewhere` and
 * `mpcNotOfAccount` have no title of their own, and each sends the user elsewhere: to set up the
 * password on the logged in device, to sign in on another device, or to move the funds.
 */
export const dialog = {
  shareNotBackedUpTitle: 'Ziveder wallet is not backed up',
  shareNotBackedUpSubtitle: 'Backup now to ensure you always have access to funds',
  reachLimit: "You've reached the maximum limit",
  seedsReachLimit:
    'To optimize your experience with the Kestrel Wallet, we only allow having {0} secret recovery phrases in the wallet. To import more, please back up and remove some others first.',
  mpcReachLimit:
    'To optimize your experience with the Kestrel Wallet, we only allow having {0} Ziveder Wallet. To import another, please back up recovery password and sign out first.',
  expiredSessionTitle: "Verify it's you",
  expiredSessionSubTitle:
    'You were signed out of your Ziveder Wallet. Please sign in again to continue.',
  accountLinkedTitle: 'Email is already linked to a wallet address',
  accountLinkedSubTitle:
    "We're upgrading Kestrel Wallet to a new Key Management Tech. But rest assured your Private Key is intact. Please import your Recovery Phrase or private key to use it normally.",
  mpcNotBackedUpYet:
    'The Secret Recovery Password has not been set up yet. Please set it up on your logged in device.',
  mpcMadeElsewhere:
    'Another device has already created a wallet for your account. Please sign in to that one.',
  mpcNotOfAccount:
    'Your account has another wallet, so this one can’t be backed up. Please move your funds to another address.',
  requestViewOnlyAddressTitle: 'The view-only address is inactive',
  requestViewOnlyAddressSubtitle:
    'Please switch back to your normal addresses to sign transactions and interact with dapps',
};

/**
 * `description` repeats the text in `importAddress` as a separate copy, so edit both to keep them
 * alike.
 */
export const addWatchOnlyAddress = {
  description: 'Paste the address you want to view here',
  inputPlaceHolder: 'Enter your address or KNS',
  addButton: 'Add',
};

/**
 * Each field here also exists in `importPrivateKey`, so one form can read these four from either
 * object. `warning` exists only there.
 */
export const importAddress = {
  walletName: 'View only',
  accountName: 'Address',
  title: 'Import address to view',
  description: 'Paste the address you want to view here',
};

/**
 * "External" also appears in the title of `manageWallet.deleteWarnings.privateKey`. Rename both
 * together, or the user sees two names for the same group.
 */
export const importPrivateKey = {
  walletName: 'External',
  accountName: 'Private Key',
  title: 'Import your Private Key',
  description: 'Keep your Private Key in a safe and secure place that is only you can access.',
  warning: 'Once you input your Private Key, you can proceed with the import process.',
};

/**
 * Doesn't say what is pasted, so the same buttons suit a form for an address, a key or a phrase.
 */
export const pasteImport = { paste: 'Paste from clipboard', clear: 'Clear', submit: 'Import' };

/**
 * `message` is also shown when a whole account is deleted, so its wording has to suit both cases.
 * The blank line in it separates the consequence from the disclaimer.
 */
export const deleteWalletWithoutBackup = {
  title: 'Before moving on',
  message:
    "You haven't created a recovery password for your Ziveder Wallet yet. By deleting, you’re going to lose access to your funds.\n\nPlease note that Kestrel Wallet will not be held responsible for any loss of funds resulting from your actions.",
  setup: 'Set up Recovery Password',
  allow: 'I accept losing funds',
};

/**
 * Only `askBackup.message` is shared with `deleteWalletWithoutBackup`; its two button texts are
 * copies, to be changed in both places. `{0}` in `deleting.message` is the account's email. The 60
 * days are stated there and again in `warning.noteText`, and the two have to agree. `notRecovered`
 * is for an attempt at recovery that failed: the deletion is still going on by then, so the text
 * mustn't suggest that it has stopped.
 */
export const deleteAccount = {
  askBackup: {
    title: 'Before moving on',
    message: deleteWalletWithoutBackup.message,
    accept: 'I accept losing funds',
    backup: 'Set up Recovery Password',
  },
  confirm: {
    title: 'Delete account',
    message:
      'Completing this action will permanently remove all wallet data and you will lose access to your fund without the possibility of recovery.',
  },
  deleting: {
    title: 'Account deletion in progress',
    message:
      'You have requested to delete the wallet account associated with the email {0}. The deletion process is in progress and may take up to 60 days. Would you like to recover this account?',
    recover: 'Yes, please recover',
    notRecovered:
      'Your account is still being deleted. Restart the app to try recovering it again.',
  },
  warning: {
    header: 'Delete account',
    title: 'Attention',
    subTitle: 'Please make sure you understand these before continue',
    noteText: [
      'When you delete your account, you will lose access to your wallet funds.',
      'When you delete your Brindle account, all associated data, including personal information, will be permanently removed.',
      'We recommend withdrawing your funds and saving any important data prior to account deletion.',
      'Please note that the deletion process may take up to 60 days at most and cannot be undone.',
    ],
  },
  deleted: 'Your account is currently being deleted.',
};

export const signPermission = {
  service: 'Brindle Account Service',
  permission: 'Permissions',
  deleteAccount: 'Delete your account from the server',
};
