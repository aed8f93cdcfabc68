export const WalletErrorCode = {
  SEED_EXISTED: 'SEED_EXISTED',
  ACCOUNT_EXISTED: 'ACCOUNT_EXISTED',
  ACCOUNT_EXISTED_IN_OTHER_WALLET: 'ACCOUNT_EXISTED_IN_OTHER_WALLET',
} as const;

export type WalletErrorCode = (typeof WalletErrorCode)[keyof typeof WalletErrorCode];

/** What is to be added is on the device already; `code` says where. */
export class AlreadyExistsError extends Error {
  readonly code: WalletErrorCode;

  constructor(code: WalletErrorCode) {
    super('This wallet is on the device already');
    this.code = code;
  }
}

/** Carries no cause on purpose: how a wrong PIN failed must not tell how wrong it was. */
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

/** Wallets are stored, but the secret that they are enciphered with is gone. */
export class SecretMissingError extends Error {
  constructor() {
    super('The secret of the stored wallets is missing');
  }
}

/** What was typed or read is no phrase, key or address; `message` says which rule it breaks. */
export class InvalidSecretError extends Error {}
