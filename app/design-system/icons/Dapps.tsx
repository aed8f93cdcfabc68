/*
 * Three rounded squares and a diamond in outline. The diamond's centre, (182, 74), lines up with
 * the squares to its left and below it.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function Dapps(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      line="M52 40H96A12 12 0 0 1 108 52V96A12 12 0 0 1 96 108H52A12 12 0 0 1 40 96V52A12 12 0 0 1 52 40ZM52 148H96A12 12 0 0 1 108 160V204A12 12 0 0 1 96 216H52A12 12 0 0 1 40 204V160A12 12 0 0 1 52 148ZM160 148H204A12 12 0 0 1 216 160V204A12 12 0 0 1 204 216H160A12 12 0 0 1 148 204V160A12 12 0 0 1 160 148ZM182 30L226 74L182 118L138 74Z"
    />
  );
}
