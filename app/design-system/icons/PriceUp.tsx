/*
 * Passes the props on to `DrawnIcon` with a triangle pointing up, as fill and as stroke.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function PriceUp(props: IconProps) {
  return <DrawnIcon {...props} solid="M128 84L204 164H52Z" line="M128 84L204 164H52Z" />;
}
