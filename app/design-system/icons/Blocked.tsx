/*
 * Draws a crossed-out circle, choosing between two drawings by weight.
 */
import type { IconProps } from './IconProps';
import { TwoWeightIcon } from './TwoWeightIcon';

export function Blocked(props: IconProps) {
  return <TwoWeightIcon {...props} drawings={drawings} />;
}

/**
 * The regular drawing cuts two segments out of a disc; what remains is the ring and its bar.
 */
const drawings = {
  regular:
    'M128 24a104 104 0 1 0 0 208a104 104 0 1 0 0-208ZM71.7 60.4A88 88 0 0 1 195.6 184.3ZM60.4 71.7A88 88 0 0 0 184.3 195.6Z',
  fill: 'M128 24a104 104 0 1 0 0 208a104 104 0 1 0 0-208ZM85.7 74.3L181.7 170.3A8 8 0 0 1 170.3 181.7L74.3 85.7A8 8 0 0 1 85.7 74.3Z',
};
