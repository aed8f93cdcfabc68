/*
 * Draws a filled shield. The second subpath, which starts at `M128 84` in effect, is a keyhole
 * that lies wholly inside the first.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function Union(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      solid="M121 22.8A20 20 0 0 1 135 22.8L199 46.9A20 20 0 0 1 212 65.6V120C212 176 176 216 134.5 233.5A16 16 0 0 1 121.5 233.5C80 216 44 176 44 120V65.6A20 20 0 0 1 57 46.9ZM128 84A24 24 0 0 0 116 129L108 168H148L140 129A24 24 0 0 0 128 84Z"
    />
  );
}
