export const backupWalletBTS = { backupOnPlatform: 'Backup on {platform}' };
