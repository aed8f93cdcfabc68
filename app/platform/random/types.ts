export interface Random {
  /** Cryptographically secure random bytes, suitable for keys. */
  getBytes(length: number): Uint8Array<ArrayBuffer>;
  /** Sets the global `crypto`, which some packages use. Call this before they load. */
  installGlobally(): void;
}
