export const WalletErrorCode = {
  SEED_EXISTED: 'SEED_EXISTED',
  ACCOUNT_EXISTED: 'ACCOUNT_EXISTED',
  ACCOUNT_EXISTED_IN_OTHER_WALLET: 'ACCOUNT_EXISTED_IN_OTHER_WALLET',
} as const;

export type WalletErrorCode = (typeof WalletErrorCode)[keyof typeof WalletErrorCode];

/** The phrase, key or address is already on this device. `code` says where. */
export class AlreadyExistsError extends Error {
  readonly code: WalletErrorCode;

  constructor(code: WalletErrorCode) {
    super('This wallet is on the device already');
    this.code = code;
  }
}

/** Has no `cause` on purpose: the way in which decryption fails must not help to guess the PIN. */
export class WrongPinError extends Error {
  constructor() {
    super('The PIN does not open this wallet');
  }
}

export class LockedError extends Error {
  constructor() {
    super('The wallets are locked');
  }
}

/** Wallets are stored, but the secret that encrypts them is missing. */
export class SecretMissingError extends Error {
  constructor() {
    super('The secret of the stored wallets is missing');
  }
}

/** A phrase, key or address is invalid. `message` says why, without quoting a secret. */
export class InvalidSecretError extends Error {}
