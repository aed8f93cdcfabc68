import type { ScreenPictures } from './types';

/** A page can't prevent screenshots. */
export const screenPictures: ScreenPictures = { prevent: () => () => undefined };
