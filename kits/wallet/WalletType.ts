/** The kinds of wallet. The values are stored with every wallet: they never change. */
export const WalletType = {
  SEED_PHRASE: 'seed_phrase',
  PRIVATE_KEY: 'private_key',
  MPC: 'mpc',
  ADDRESS: 'address',
  TREZOR: 'trezor',
  LEDGER: 'ledger',
  OTHER: 'other',
} as const;

export type WalletType = (typeof WalletType)[keyof typeof WalletType];

const SIGNS: Record<WalletType, boolean> = {
  [WalletType.SEED_PHRASE]: true,
  [WalletType.PRIVATE_KEY]: true,
  [WalletType.MPC]: true,
  [WalletType.ADDRESS]: false,
  // Hardware wallets aren't supported yet.
  [WalletType.TREZOR]: false,
  [WalletType.LEDGER]: false,
  [WalletType.OTHER]: true,
};

/** Whether the accounts of such a wallet can sign. If not, they are watch-only. */
export const canSign = (type: WalletType): boolean => SIGNS[type];
