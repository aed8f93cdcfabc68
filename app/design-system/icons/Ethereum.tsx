/*
 * Three filled areas, one above the other, with gaps that show the background.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function Ethereum(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      solid="M128 12L202 130L128 98L54 130ZM128 114L200 145L128 186L56 145ZM56 165L128 206L200 165L128 246Z"
    />
  );
}
