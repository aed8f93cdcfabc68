export interface ImageCache {
  /** Deletes downloaded images and videos from memory and disk. */
  clear(): Promise<void>;
}
