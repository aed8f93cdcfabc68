/*
 * A plus in a rounded square, with just the top and right edges of another behind it.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function CreateTab(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      line="M52 80H156A20 20 0 0 1 176 100V204A20 20 0 0 1 156 224H52A20 20 0 0 1 32 204V100A20 20 0 0 1 52 80ZM80 32H204A20 20 0 0 1 224 52V176M104 120V184M72 152H136"
    />
  );
}
