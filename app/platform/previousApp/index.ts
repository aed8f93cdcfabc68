import type { PreviousApp } from './types';

/** A page can't switch to another window or app. */
export const previousApp: PreviousApp = { show: async () => undefined };
