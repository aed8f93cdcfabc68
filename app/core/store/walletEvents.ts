import { createAction } from '@reduxjs/toolkit';
import type { ChainConfig } from 'app/chains/ChainConfig';
import type { WalletRecords } from 'app/wallets/rules/toRecords';
import type { WalletAccount, WalletData } from 'app/wallets/walletRecords';

/** A wallet that is new or has new accounts, with all its accounts. */
export interface AddedWallet {
  wallet: WalletData;
  accounts: WalletAccount[];
}

/**
 * Actions that slices react to. Most are the `fulfilled` actions of thunks. They are defined here so that a slice
 * needn't import those thunks with all their dependencies.
 */
export const walletReset = createAction('auth/resetWallet/fulfilled');
export const appUnlocked = createAction('app/unlock/fulfilled');
export const appLocked = createAction('app/lock/fulfilled');
export const seedWalletCreated = createAction<AddedWallet>('auth/createSeedWallet/fulfilled');
export const seedWalletAdded = createAction<AddedWallet>('wallet/addWallet/fulfilled');
export const privateKeyAdded = createAction<AddedWallet>('wallet/addPrivateKeyWallet/fulfilled');
export const zivederWalletAdded = createAction<AddedWallet>('wallet/zivederWalletAdded');
export const addressAdded = createAction<AddedWallet>('wallet/addAddressWallet/fulfilled');

/** The user has chosen to use a single network. Its native coin becomes the token to swap from. */
export const singleChainChosen = createAction<{ coin: string }>('settings/singleChainChosen');

/** The RPC URL of a network has changed. Data stored under the old URL is moved to the new one. */
export const networkMoved = createAction<{ from: ChainConfig; to: ChainConfig }>(
  'chainConfigs/networkMoved',
);

export const accountChanged = createAction('auth/changeAccount/fulfilled');

/** Addresses that no wallet holds any more. Slices delete what they store for these accounts. */
export const accountsForgotten = createAction<string[]>('wallet/accountsForgotten');

/** All wallets have been removed from the device. */
export const walletsWiped = createAction('wallet/wiped');
/** The list of wallets, rebuilt from those that the wallet module really holds. */
export const walletsMatched = createAction<WalletRecords>('wallet/matched');
