/**
 * Holds the English labels for choosing how to add an existing wallet. Under methods, each way in
 * pairs a title with a description, while notAvailableYet sits outside them and so isn't tied to
 * one method.
 */
export const login = {
  title: 'Add existing wallet',
  description: 'Select a method to add your wallet.',
  notAvailableYet: 'Not available yet',
  methods: {
    email: { title: 'Continue with Email', description: 'Using Email or Social account' },
    cloudBackup: {
      title: 'Restore from Cloud Backup',
      description: 'Using cloud backup to access wallet',
    },
    seedOrPrivateKey: { title: 'Import wallet', description: 'Using seed phrase or private key' },
    watchAddress: {
      title: 'Watch an address',
      description: 'Track a view-only wallet’s activity',
    },
  },
};
