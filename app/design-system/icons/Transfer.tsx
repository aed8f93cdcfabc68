/*
 * Has `DrawnIcon` stroke an arrow that points to the upper right.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function Transfer(props: IconProps) {
  return <DrawnIcon {...props} line="M60 196L188 68M92 68H188V164" />;
}
