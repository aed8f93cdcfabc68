import InteractionManager from 'react-native-web/dist/exports/InteractionManager';
import type { Lists } from './types';

/** One frame. Longer rendering is split, so that the browser can handle input in between. */
const LONGEST_TURN_MS = 16;

export const lists: Lists = {
  // By default, lists wait until the browser is idle. While the user scrolls or an animation runs, that can take
  // seconds, in which a list that was empty at first shows only its first rows.
  drawWhileBusy: () => InteractionManager.setDeadline(LONGEST_TURN_MS),
};
