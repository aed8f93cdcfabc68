export const cloudBackupList = { addedOn: 'Added on {0}' };
