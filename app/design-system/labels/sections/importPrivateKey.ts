export const importPrivateKey = { walletName: 'External', accountName: 'Private Key' };
