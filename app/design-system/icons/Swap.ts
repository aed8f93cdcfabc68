/*
 * Strokes two opposite arrows with half heads, the upper to the right and the lower to the left.
 */
import { createIcon } from './createIcon';

export const Swap = createIcon('Swap', {
  line: 'M216 96H40M216 96L168 48M40 160H216M40 160L88 208',
});
