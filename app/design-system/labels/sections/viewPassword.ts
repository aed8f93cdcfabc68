/**
 * Supplies a single title, the one that names the recovery password.
 */
export const viewPassword = { title: 'Recovery Password' };
