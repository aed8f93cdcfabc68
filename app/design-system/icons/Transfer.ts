/*
 * Strokes an arrow from the lower left to a head at the upper right.
 */
import { createIcon } from './createIcon';

export const Transfer = createIcon('Transfer', {
  line: 'M60 196L188 68M92 68H188V164',
});
