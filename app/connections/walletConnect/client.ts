import type { IWalletKit } from '@reown/walletkit';

/** What the wallet uses of its WalletConnect client, so that another can take its place. */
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
  /** Tells of each session that its dApp prolongs. Gives what ends it. */
  onExtended(listener: (topic: string) => void): () => void;
  /** Disconnects every dApp and stops for good. From then on it stores nothing. */
  end(): Promise<void>;
};

let client: WalletClient | undefined;

/** Called once it is up, and when it has ended. Its package is large, so that nobody loads it for this. */
export function provideWalletClient(opened: WalletClient | undefined): void {
  client = opened;
}

export const getWalletClient = (): WalletClient | undefined => client;
