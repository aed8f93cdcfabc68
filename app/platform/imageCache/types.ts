export interface ImageCache {
  /** Drops the pictures that were loaded from the network, from memory and disk. */
  clear(): Promise<void>;
}
