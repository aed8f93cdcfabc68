export interface ImageCache {
  /** Deletes downloaded images from memory and disk. */
  clear(): Promise<void>;
}
