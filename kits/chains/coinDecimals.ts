/**
 * Every chain counts its coin like this, whatever a server says: with two more, a hundred times the amount that is
 * shown would be signed.
 */
export const COIN_DECIMALS = 18;
