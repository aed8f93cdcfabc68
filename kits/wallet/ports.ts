/** Texts by key, all in one entry of a credential store. Each change writes the whole entry at once. */
export type SecretStore = {
  get(key: string): Promise<string | undefined>;
  set(key: string, value: string): Promise<void>;
  clear(key: string): Promise<void>;
  getKeys(): Promise<string[]>;
  getValues(): Promise<string[]>;
  clearAll(): Promise<void>;
};

export type WalletCrypto = {
  /** PBKDF2 with HMAC-SHA-512, as BIP-39 asks for; the length is in bytes. */
  pbkdf2(
    password: string,
    salt: string,
    iterations: number,
    keyLength: number,
    digest: 'sha512',
  ): Promise<Uint8Array>;
};

export type RandomBytes = (length: number) => Uint8Array;
