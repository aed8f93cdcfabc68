import { Image } from 'expo-image';
import type { ImageCache } from './types';

export const imageCache: ImageCache = {
  async clear() {
    await Promise.all([Image.clearMemoryCache(), Image.clearDiskCache()]);
  },
};
