/** A map of texts in one entry of a credential store. A change is one write of the whole entry. */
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
