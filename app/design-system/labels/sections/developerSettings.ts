export const developerSettings = { screenTitle: 'Developer Settings' };
