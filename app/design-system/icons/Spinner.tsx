/*
 * Has `DrawnIcon` stroke a circle that is open at its upper left quarter.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function Spinner(props: IconProps) {
  return <DrawnIcon {...props} line="M128 32A96 96 0 1 1 32 128" lineWidth={20} />;
}
