/** By which way a dApp is connected. */
export const SessionType = { WALLET_CONNECT: 'walletconnect' } as const;
