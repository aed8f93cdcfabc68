export const importAddress = { walletName: 'View only', accountName: 'Address' };
