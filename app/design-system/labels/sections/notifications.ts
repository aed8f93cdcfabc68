/**
 * Supplies the texts for the notification list and for the preference screens that belong to it.
 * The list has one text for being empty and another for a failed load, so that an error doesn't
 * read as having no notifications.
 */
export const notifications = {
  screenTitle: 'Notification',
  listEmpty: 'No notifications yet',
  failed: "The notifications couldn't be loaded.",
  gone: "This notification can't be shown.",
  today: 'Today',
  yesterday: 'Yesterday',
  /** The name of the notification channel in Android's settings. */
  channel: 'Default Channel',
};

/**
 * Each of the three groups pairs a short label with a description of what that kind of
 * notification covers.
 */
export const notificationPreferences = {
  screenTitle: 'Notification Preferences',
  updateFromBrindle: {
    label: 'Update from Brindle',
    description: 'Feature announcements and general updates',
  },
  specialOffers: {
    label: 'Special offers from dApps',
    description: 'Receive Deals and Promotions from dApps',
  },
  transactionUpdate: {
    label: 'Transaction updates',
    description: 'Token and NFTs transfers',
  },
};

export const transactionUpdatePreferences = {
  screenTitle: 'Transaction Updates',
  receiveUpdates: 'Receive Updates',
};
