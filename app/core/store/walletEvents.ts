import { createAction } from '@reduxjs/toolkit';
import type { ChainConfig } from 'app/chains/ChainConfig';
import type { WalletRecords } from 'app/wallets/rules/toRecords';
import type { WalletAccount, WalletData } from 'app/wallets/walletRecords';

/** A wallet that was added or grew, with all its accounts. */
export interface AddedWallet {
  wallet: WalletData;
  accounts: WalletAccount[];
}

/**
 * What slices react to. They are the fulfilled actions of operations, named here so that a slice
 * needn't import those operations and all that they know.
 */
export const walletReset = createAction('auth/resetWallet/fulfilled');
export const appUnlocked = createAction('app/unlock/fulfilled');
export const appLocked = createAction('app/lock/fulfilled');
export const seedWalletCreated = createAction<AddedWallet>('auth/createSeedWallet/fulfilled');
export const seedWalletAdded = createAction<AddedWallet>('wallet/addWallet/fulfilled');
export const privateKeyAdded = createAction<AddedWallet>('wallet/addPrivateKeyWallet/fulfilled');
export const zivederWalletAdded = createAction<AddedWallet>('wallet/zivederWalletAdded');
export const addressAdded = createAction<AddedWallet>('wallet/addAddressWallet/fulfilled');

/** The user wants to keep to one network. Its coin takes the place of what was chosen before. */
export const singleChainChosen = createAction<{ coin: string }>('settings/singleChainChosen');

/** A network's node has another address. What is kept under the old one goes along. */
export const networkMoved = createAction<{ from: ChainConfig; to: ChainConfig }>(
  'chainConfigs/networkMoved',
);

/** Another account is the current one. */
export const accountChanged = createAction('auth/changeAccount/fulfilled');

/** Addresses that no wallet holds any more. Whoever keeps something for an account drops it then. */
export const accountsForgotten = createAction<string[]>('wallet/accountsForgotten');

/** The wallet module holds nothing any more. */
export const walletsWiped = createAction('wallet/wiped');
/** The records as they follow from what the wallet module really holds. */
export const walletsMatched = createAction<WalletRecords>('wallet/matched');
