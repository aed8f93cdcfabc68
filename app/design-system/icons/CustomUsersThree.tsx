/*
 * Three people in outline; the outer two are open strokes that mirror each other about the grid's
 * vertical midline.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function CustomUsersThree(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      line="M128 80A36 36 0 1 0 128 152A36 36 0 1 0 128 80ZM68 208C78 174 100 152 128 152C156 152 178 174 188 208M81 57A28 28 0 1 0 63 112M16 156C24 130 40 112 63 112M175 57A28 28 0 1 1 193 112M240 156C232 130 216 112 193 112"
    />
  );
}
