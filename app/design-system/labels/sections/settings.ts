export const security = { autoLock: 'Auto Lock' };

export const developerSettings = { screenTitle: 'Developer Settings' };
