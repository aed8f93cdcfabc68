/*
 * Strokes an arrow from the upper right to a head at the lower left.
 */
import { createIcon } from './createIcon';

export const Receive = createIcon('Receive', {
  line: 'M196 60L68 188M68 92V188H164',
});
