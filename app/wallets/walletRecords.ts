import type { WalletType } from 'kits/wallet/WalletType';

/** One account, as the wallet's screens know it. */
export interface WalletAccount {
  /** Position in its wallet; the derivation index in a seed-phrase wallet. */
  index: number;
  /** Lower-case hex. */
  address: string;
  type: WalletType;
  walletId: string;
  hdPath: string;
  nickname: string;
  /** Set while the sign-in has expired, or the recovery password must be typed again. */
  disabledReason?: 'token' | 'password';
}

export interface WalletData {
  id: string;
  type: WalletType;
  nickname: string;
  /** Without repeats, in the order shown. */
  addresses: string[];
}
