/*
 * Draws a triangle that points down: its tip is at y 172, below its base at y 92.
 */
import { createIcon } from './createIcon';

export const PriceDown = createIcon('PriceDown', {
  solid: 'M128 172L204 92H52Z',
  line: 'M128 172L204 92H52Z',
});
