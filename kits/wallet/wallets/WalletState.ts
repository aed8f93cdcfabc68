import type { Sealed } from '../EncryptorBase';
import type { WalletType } from '../WalletType';

export type KitAccount = {
  index: number;
  /** In lower case. */
  address: string;
  type: WalletType;
  walletId: string;
  hdPath: string;
};

export type WalletState = { walletId: string; type: WalletType; accounts: KitAccount[] };

/** A wallet as the credential store holds it. `Sealed` fields are encrypted with the master secret. */
export type StoredWallet = WalletState & {
  phrase?: Sealed;
  /** Private keys by address. */
  keys: Record<string, Sealed>;
  /** The secrets of a Ziveder wallet: its key share, the recovery password and the sign-in. */
  share?: Sealed;
};
