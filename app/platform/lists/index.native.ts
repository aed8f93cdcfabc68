import type { Lists } from './types';

export const lists: Lists = {
  // Not needed: on phones, lists always render while the app is busy.
  drawWhileBusy: () => undefined,
};
