import type { PreviousApp } from './types';

/** A browser shows what lies beside this page only when its user says so. */
export const previousApp: PreviousApp = { show: async () => undefined };
