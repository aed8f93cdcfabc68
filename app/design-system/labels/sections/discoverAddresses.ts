export const discoverAddresses = {
  screenTitle: 'Wallets ready to import',
  activeWallets: {
    title: 'Active wallets',
    description: 'Wallets with balance on Kestrel Chain.',
  },
  inactiveWallets: {
    title: 'Inactive wallets',
    description: 'Wallets with zero balance on Kestrel Chain.',
  },
  viewMore: 'View more',
  continue: 'Continue',
};
