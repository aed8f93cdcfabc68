/*
 * An open box with two raised flaps, drawn in strokes alone, so its faces stay transparent.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function BoxEmpty(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      line="M48 104V184L128 224L208 184V104M128 144V224M48 104L128 64L208 104L128 144ZM128 64L104 32L24 72L48 104M128 64L152 32L232 72L208 104"
    />
  );
}
