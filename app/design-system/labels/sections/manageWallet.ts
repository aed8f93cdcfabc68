export const manageWallet = {
  methodSheet: {
    cloud: {
      available: { description: "There're {0} secret recovery phrases in your cloud back up" },
    },
  },
  addWatchOnlyWallet: 'Add a Watch-only address',
};
