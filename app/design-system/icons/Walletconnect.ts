/*
 * Strokes an arch above a zigzag, with a pen of 22 in place of the default 16.
 */
import { createIcon } from './createIcon';

export const Walletconnect = createIcon('Walletconnect', {
  line: 'M60 94C98 55 158 55 196 94M24 130L76 180L128 130L180 180L232 130',
  lineWidth: 22,
});
