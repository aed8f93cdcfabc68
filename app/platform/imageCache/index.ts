import type { ImageCache } from './types';

// A page can't reach the browser's own cache, which keeps the pictures here.
export const imageCache: ImageCache = { clear: async () => undefined };
