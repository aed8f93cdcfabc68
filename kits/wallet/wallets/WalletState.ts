import type { Sealed } from '../EncryptorBase';
import type { WalletType } from '../WalletType';

export type KitAccount = {
  index: number;
  /** Lower-case hexadecimal. */
  address: string;
  type: WalletType;
  walletId: string;
  hdPath: string;
};

export type WalletState = { walletId: string; type: WalletType; accounts: KitAccount[] };

/** A wallet as the credential store holds it: what is secret is enciphered with the master secret. */
export type StoredWallet = WalletState & {
  /** The recovery phrase. */
  phrase?: Sealed;
  /** Private keys by address. */
  keys: Record<string, Sealed>;
  /** What a Ziveder wallet keeps: its half of the key, the recovery password and the sign-in. */
  share?: Sealed;
};
