/**
 * Asks the user to confirm wiping the wallet's data from the app. The \n marks split the single
 * message string into paragraphs.
 */
export const resetWallet = {
  title: 'Have you backed up your Wallet yet?',
  message:
    'Completing this action will permanently remove all data of your current wallet from this app.\nThis action cannot be undone.\n\nMake sure you remember your login credentials, including email / social accounts and especially the recovery password or phrase to gain control of your wallet in the future. Kestrel Wallet cannot recover those two for you.',
};
