import { DrawnIcon } from './DrawnIcon';
import type { IconProps, IconWeight } from './IconProps';

type TwoWeightIconProps = IconProps & {
  /** The drawing of each weight, as path data of filled areas on a grid of 256 × 256. */
  drawings: Record<IconWeight, string>;
};

export function TwoWeightIcon({ weight = 'regular', drawings, ...props }: TwoWeightIconProps) {
  return <DrawnIcon {...props} solid={drawings[weight]} />;
}
