export interface Random {
  /** Bytes from the system's secure source, fit for keys. */
  getBytes(length: number): Uint8Array;
}
