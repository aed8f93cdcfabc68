export const notificationPreferences = { screenTitle: 'Notification Preferences' };

export const transactionUpdatePreferences = { screenTitle: 'Transaction Updates' };
