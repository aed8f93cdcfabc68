/**
 * Supplies the one label for the auto-lock setting.
 */
export const security = { autoLock: 'Auto Lock' };
