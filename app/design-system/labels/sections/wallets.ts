export const manageWallet = {
  title: 'Your Wallets',
  manageWallet: 'Add & Manage Wallets',
  wallet: 'Wallet',
  mpcWallet: 'Ziveder Wallet',
  address: 'Address',
  existedWallet: 'This wallet already existed',
  methodSheet: {
    cloud: {
      available: { description: "There're {0} secret recovery phrases in your cloud back up" },
    },
  },
  manageBtn: 'Manage',
  addWatchOnlyWallet: 'Add a Watch-only address',
};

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
  requestViewOnlyAddressTitle: 'The view-only address is inactive',
  requestViewOnlyAddressSubtitle:
    'Please switch back to your normal addresses to sign transactions and interact with dapps',
};

export const importAddress = { walletName: 'View only', accountName: 'Address' };

export const importPrivateKey = { walletName: 'External', accountName: 'Private Key' };

export const deleteWalletWithoutBackup = {
  title: 'Before moving on',
  message:
    "You haven't created a recovery password for your Ziveder Wallet yet. By deleting, you’re going to lose access to your funds.\n\nPlease note that Kestrel Wallet will not be held responsible for any loss of funds resulting from your actions.",
  setup: 'Set up Recovery Password',
  allow: 'I accept losing funds',
};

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
  },
  warning: { header: 'Delete account' },
};
