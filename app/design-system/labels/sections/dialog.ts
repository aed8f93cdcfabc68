export const dialog = {
  seedsReachLimit:
    'To optimize your experience with the Kestrel Wallet, we only allow having {0} secret recovery phrases in the wallet. To import more, please back up and remove some others first.',
  mpcReachLimit:
    'To optimize your experience with the Kestrel Wallet, we only allow having {0} Ziveder Wallet. To import another, please back up recovery password and sign out first.',
};
