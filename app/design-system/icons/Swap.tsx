/*
 * Has `DrawnIcon` stroke an arrow to the right above one to the left.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function Swap(props: IconProps) {
  return <DrawnIcon {...props} line="M216 96H40M216 96L168 48M40 160H216M40 160L88 208" />;
}
