/**
 * Supplies the closing texts of wallet setup, with a variant each for a created, a signed-in and
 * an imported wallet. An import of one wallet takes one, several take many. The password part
 * offers to save the recovery password.
 */
export const setupCompleted = {
  created: {
    title: 'Welcome to Kestrel Wallet!',
    description: 'You can now fully enjoy your wallet.',
  },
  signedIn: { title: 'You’re all set!', description: 'You can now fully enjoy your wallet.' },
  imported: {
    title: 'All done! 🎊',
    one: 'Your wallet has been imported.',
    many: 'Your wallets have been imported.',
  },
  password: {
    title: 'Save recovery password?',
    description: 'This password cannot be reset. Please keep it somewhere safe.',
    share: {
      title: 'Save Recovery Password',
      message: 'Please save your recovery password to a secure location.',
      done: 'Recovery password file created',
    },
  },
  explore: 'Explore Kestrel Ecosystem',
};
