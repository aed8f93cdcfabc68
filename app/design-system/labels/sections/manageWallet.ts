/**
 * Holds labels for managing wallets, where {0} in the cloud description is a slot for the number
 * of phrases found.
 */
export const manageWallet = {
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
