/*
 * A crossed-out picture that needs both kinds of path: a filled dot, and strokes for everything
 * else.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function NoImage(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      solid="M164 84A14 14 0 1 0 164 112A14 14 0 1 0 164 84Z"
      line="M40 32L216 224M62 56H40A8 8 0 0 0 32 64V192A8 8 0 0 0 40 200H194M104 56H216A8 8 0 0 1 224 64V188M32 164L74.3 121.7A8 8 0 0 1 85.7 121.7L164 200"
    />
  );
}
