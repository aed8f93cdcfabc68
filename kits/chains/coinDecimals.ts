/**
 * The native coin of every chain has 18 decimals. Ignore other values from servers: with 20, the wallet would sign a
 * hundred times the amount that it shows.
 */
export const COIN_DECIMALS = 18;
