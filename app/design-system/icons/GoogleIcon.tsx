/*
 * A letter G as one filled outline, in a single theme colour.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function GoogleIcon(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      solid="M198.7 57.3A100 100 0 1 0 226.4 110H128V144H189.9A64 64 0 1 1 173.3 82.7Z"
    />
  );
}
