export const deleteWalletWithoutBackup = {
  title: 'Before moving on',
  message:
    "You haven't created a recovery password for your Ziveder Wallet yet. By deleting, you’re going to lose access to your funds.\n\nPlease note that Kestrel Wallet will not be held responsible for any loss of funds resulting from your actions.",
  setup: 'Set up Recovery Password',
  allow: 'I accept losing funds',
};
