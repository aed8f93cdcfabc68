/*
 * Two hexagons joined by a short line, in strokes of 24 instead of the default 16.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function Polygon(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      line="M176 42L219 67V117L176 142L133 117V67ZM80 114L123 139V189L80 214L37 189V139ZM133 117L123 139"
      lineWidth={24}
    />
  );
}
