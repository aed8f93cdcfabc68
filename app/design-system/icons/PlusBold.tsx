/*
 * Draws a thick plus, either bare or cut out of a rounded square.
 */
import type { IconProps } from './IconProps';
import { TwoWeightIcon } from './TwoWeightIcon';

export function PlusBold(props: IconProps) {
  return <TwoWeightIcon {...props} drawings={drawings} />;
}

/**
 * Arms are 28 thick, with ends of radius 14; the filled weight shortens them to fit its square.
 */
const drawings = {
  regular:
    'M142 114H212a14 14 0 0 1 0 28H142V212a14 14 0 0 1-28 0V142H44a14 14 0 0 1 0-28H114V44a14 14 0 0 1 28 0Z',
  fill: 'M208 32H48A16 16 0 0 0 32 48V208a16 16 0 0 0 16 16H208a16 16 0 0 0 16-16V48A16 16 0 0 0 208 32ZM142 114H176a14 14 0 0 1 0 28H142V176a14 14 0 0 1-28 0V142H80a14 14 0 0 1 0-28H114V80a14 14 0 0 1 28 0Z',
};
