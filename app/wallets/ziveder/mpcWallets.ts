import { type MpcAuth, MpcWallet } from 'kits/wallet';
import { walletStore } from '../secrets/BaseKeychainStore';
import { walletModule } from '../walletModule';
import { mpcSdk } from './mpcSdk';

/**
 * Returns the Ziveder wallet with this ID, or without an ID the first one. Find it anew after an unlock: locking
 * empties the object.
 */
export function findMpcWallet(walletId?: string): MpcWallet | undefined {
  const wallets = walletModule.getWallets().filter(wallet => wallet instanceof MpcWallet);
  return walletId === undefined
    ? wallets[0]
    : wallets.find(wallet => wallet.getState().walletId === walletId);
}

export function requireMpcWallet(): MpcWallet {
  const wallet = findMpcWallet();
  if (!wallet) throw new Error('Wallet not existed');
  return wallet;
}

/**
 * Creates a Ziveder wallet that has no key yet, for the user who has just signed in. Once it has a key, add it with
 * `walletModule.addWallet`.
 */
export const createMpcWallet = (auth: MpcAuth): MpcWallet =>
  new MpcWallet('temp_id', walletStore, mpcSdk, auth);

/** The access token of a Ziveder wallet. `undefined` for a wallet of another kind. */
export const getZivederToken = (walletId: string): string | undefined =>
  findMpcWallet(walletId)?.getState().auth.accessToken;
