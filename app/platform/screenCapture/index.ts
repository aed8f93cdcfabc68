import type { ScreenCapture } from './types';

/** A page can't prevent screenshots. */
export const screenCapture: ScreenCapture = { prevent: () => () => undefined };
