/*
 * Passes the props on to `DrawnIcon` with a triangle pointing down, as fill and as stroke.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function PriceDown(props: IconProps) {
  return <DrawnIcon {...props} solid="M128 172L204 92H52Z" line="M128 172L204 92H52Z" />;
}
