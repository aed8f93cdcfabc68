/*
 * Strokes a headset: two ear cups, a band of radius 88 between them, and a microphone arm that
 * curves from the right cup to the bottom.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function Support(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      line="M216 136H192A16 16 0 0 0 176 152V184A16 16 0 0 0 192 200H200A16 16 0 0 0 216 184V128A88 88 0 0 0 40 128V184A16 16 0 0 0 56 200H64A16 16 0 0 0 80 184V152A16 16 0 0 0 64 136H40M216 184V204A28 28 0 0 1 188 232H136"
    />
  );
}
