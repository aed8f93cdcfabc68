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
