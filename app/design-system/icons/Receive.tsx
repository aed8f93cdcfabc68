/*
 * Has `DrawnIcon` stroke an arrow that points to the lower left.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function Receive(props: IconProps) {
  return <DrawnIcon {...props} line="M196 60L68 188M68 92V188H164" />;
}
