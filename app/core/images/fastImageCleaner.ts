import { imageCache } from 'app/platform/imageCache';

/** Empties the cache of remote images, and returns at once. */
export function fastImageCleaner(): void {
  imageCache.clear().catch(error => Log.error('fastImageCleaner', error));
}
