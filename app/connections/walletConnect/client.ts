import type { IWalletKit } from '@reown/walletkit';

/** The members of the WalletConnect client that the wallet uses. A replacement needs only these. */
export type WalletClient = Pick<
  IWalletKit,
  | 'on'
  | 'off'
  | 'approveSession'
  | 'rejectSession'
  | 'updateSession'
  | 'emitSessionEvent'
  | 'disconnectSession'
  | 'getActiveSessions'
  | 'respondSessionRequest'
  | 'getPendingSessionRequests'
  | 'approveSessionAuthenticate'
  | 'rejectSessionAuthenticate'
  | 'formatAuthMessage'
> & {
  core: { pairing: Pick<IWalletKit['core']['pairing'], 'pair' | 'disconnect' | 'getPairings'> };
  /** Calls `listener` whenever a dApp extends its session. Returns a function that removes the listener. */
  onExtended(listener: (topic: string) => void): () => void;
  /** Disconnects every dApp and stops for good. From then on it stores nothing. */
  end(): Promise<void>;
};

let client: WalletClient | undefined;

/**
 * Called with the client once it is running, and with `undefined` when the wallet is reset. The client is passed in
 * because its package is large: importing this file mustn't load it.
 */
export function provideWalletClient(opened: WalletClient | undefined): void {
  client = opened;
}

export const getWalletClient = (): WalletClient | undefined => client;
