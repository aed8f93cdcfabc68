import type { Lists } from './types';

export const lists: Lists = {
  // Phones do so anyway.
  drawWhileBusy: () => undefined,
};
