/*
 * Has `DrawnIcon` stroke an arch above a zigzag of four lines, with a pen of 22.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function Walletconnect(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      line="M60 94C98 55 158 55 196 94M24 130L76 180L128 130L180 180L232 130"
      lineWidth={22}
    />
  );
}
