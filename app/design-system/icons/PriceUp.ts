/*
 * Draws a triangle that points up, from a base at y 164 to a tip at y 84.
 */
import { createIcon } from './createIcon';

export const PriceUp = createIcon('PriceUp', {
  solid: 'M128 84L204 164H52Z',
  line: 'M128 84L204 164H52Z',
});
