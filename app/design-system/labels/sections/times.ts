/**
 * Supplies time units whose slot takes the ending, as "s" gives "seconds".
 */
export const times = { unit: { second: 'second{0}', minute: 'minute{0}' } };
