/*
 * A crossed-out circle in two weights: a ring with a bar, and a disc with the bar left open.
 */
import { createTwoWeightIcon } from './createIcon';

export const Blocked = createTwoWeightIcon('Blocked', {
  regular:
    'M128 24a104 104 0 1 0 0 208a104 104 0 1 0 0-208Zm0 16a88 88 0 1 1 0 176a88 88 0 1 1 0-176ZM71.7 60.3L60.3 71.7L184.3 195.7L195.7 184.3Z',
  fill: 'M128 24a104 104 0 1 0 0 208a104 104 0 1 0 0-208ZM85.7 74.3L181.7 170.3A8 8 0 0 1 170.3 181.7L74.3 85.7A8 8 0 0 1 85.7 74.3Z',
});
