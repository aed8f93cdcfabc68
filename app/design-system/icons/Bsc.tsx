/*
 * Three diamonds in a row between an upper and a lower chevron, filled and separated by gaps.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function Bsc(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      solid="M128 102L154 128L128 154L102 128ZM50 102L76 128L50 154L24 128ZM206 102L232 128L206 154L180 128ZM128 24L196 92L170 118L128 76L86 118L60 92ZM128 232L196 164L170 138L128 180L86 138L60 164Z"
    />
  );
}
