/*
 * A triangle and two quadrilaterals, filled and symmetrical about the grid's horizontal midline.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function KyberSwap(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      solid="M60 66L112 128L60 190ZM74 54L138 16L210 84L124 116ZM74 202L138 240L210 172L124 140Z"
    />
  );
}
