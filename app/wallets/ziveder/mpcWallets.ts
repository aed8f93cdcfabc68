import { type MpcAuth, MpcWallet } from 'kits/wallet';
import { walletStore } from '../secrets/BaseKeychainStore';
import { walletModule } from '../walletModule';
import { mpcSdk } from './mpcSdk';

/** The Ziveder wallet of an id, or the first there is. It is current until the wallets are locked. */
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

/** A wallet without a key, for whoever has signed in. The wallet module takes it over with `addWallet`. */
export const createMpcWallet = (auth: MpcAuth): MpcWallet =>
  new MpcWallet('temp_id', walletStore, mpcSdk, auth);

/** The access token of a Ziveder wallet; nothing for a wallet of another kind. */
export const getZivederToken = (walletId: string): string | undefined =>
  findMpcWallet(walletId)?.getState().auth.accessToken;
