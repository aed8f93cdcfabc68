/**
 * Supplies the title of the notification preferences screen as fixed text.
 */
export const notificationPreferences = { screenTitle: 'Notification Preferences' };
