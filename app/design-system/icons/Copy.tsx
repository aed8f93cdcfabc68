/*
 * Two sheets in outline; the rear one's stroke ends at the front one, so no hidden edge shows.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function Copy(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      line="M56 88H152A16 16 0 0 1 168 104V200A16 16 0 0 1 152 216H56A16 16 0 0 1 40 200V104A16 16 0 0 1 56 88ZM88 88V56A16 16 0 0 1 104 40H200A16 16 0 0 1 216 56V152A16 16 0 0 1 200 168H168"
    />
  );
}
