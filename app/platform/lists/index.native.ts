import type { Lists } from './types';

export const lists: Lists = {
  // Phones always do so.
  drawWhileBusy: () => undefined,
};
