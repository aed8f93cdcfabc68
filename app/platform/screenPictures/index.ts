import type { ScreenPictures } from './types';

/** No page has a say in this. */
export const screenPictures: ScreenPictures = { prevent: () => () => undefined };
