/*
 * Strokes three quarters of a circle, clockwise from the top to the left, with a pen of 20.
 */
import { createIcon } from './createIcon';

export const Spinner = createIcon('Spinner', {
  line: 'M128 32A96 96 0 1 1 32 128',
  lineWidth: 20,
});
