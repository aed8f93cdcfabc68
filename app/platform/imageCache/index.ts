import type { ImageCache } from './types';

// A page can't clear the browser's own cache, which holds the images.
export const imageCache: ImageCache = { clear: async () => undefined };
