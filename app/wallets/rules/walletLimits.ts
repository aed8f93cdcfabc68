/** How many wallets of a kind the device may hold. */
export const MAX_SEED_WALLET = 3;
export const MAX_MPC_WALLET = 1;

/** How many accounts a wallet may hold: as many as there are. */
export const MAX_ADDRESS = Number.POSITIVE_INFINITY;
