import type { WalletType } from 'kits/wallet/WalletType';

/** The record of an account in the Redux store. */
export interface WalletAccount {
  /** In a seed-phrase wallet, the derivation index. In any other, a number that is unique within the wallet. */
  index: number;
  /** Lower-case hex. */
  address: string;
  type: WalletType;
  walletId: string;
  hdPath: string;
  nickname: string;
  /**
   * Why the account can't sign: "token" if the sign-in has expired, "password" if the recovery password must be typed
   * again.
   */
  disabledReason?: 'token' | 'password';
}

/** An account that a new wallet starts with. */
export type DefaultAccount = Pick<WalletAccount, 'index' | 'address' | 'type'>;

export interface WalletData {
  id: string;
  type: WalletType;
  nickname: string;
  /** Without repeats, in the order shown. */
  addresses: string[];
}

/** How many wallets of a kind the device may hold. */
export const MAX_SEED_WALLET = 3;
export const MAX_MPC_WALLET = 1;

/** The number of accounts in a wallet has no limit. */
export const MAX_ADDRESS = Number.POSITIVE_INFINITY;
