import InteractionManager from 'react-native-web/dist/exports/InteractionManager';
import type { Lists } from './types';

/** A frame's time: what is still to be drawn then waits until the browser has answered its user. */
const LONGEST_TURN_MS = 16;

export const lists: Lists = {
  // Otherwise lists wait until the browser is idle, which it isn't for seconds while somebody scrolls or
  // something turns. One that was empty at first shows nothing but its first rows until then.
  drawWhileBusy: () => InteractionManager.setDeadline(LONGEST_TURN_MS),
};
