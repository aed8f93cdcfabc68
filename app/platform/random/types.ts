export interface Random {
  /** Bytes from the system's secure source, fit for keys. */
  getBytes(length: number): Uint8Array<ArrayBuffer>;
  /** Gives packages that ask the global `crypto` the same source. Call it before they load. */
  installGlobally(): void;
}
