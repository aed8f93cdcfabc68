export const dialog = {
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
