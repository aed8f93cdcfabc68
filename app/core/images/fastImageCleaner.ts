import { imageCache } from 'app/platform/imageCache';

/** Empties the caches of remote images and videos, and returns at once. */
export function fastImageCleaner(): void {
  imageCache.clear().catch(error => Log.error('fastImageCleaner', error));
}
