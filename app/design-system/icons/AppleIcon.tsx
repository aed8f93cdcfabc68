/*
 * A filled apple whose leaf is a separate area of the same path, so `DrawnIcon` paints both in one
 * colour.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function AppleIcon(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      solid="M128 88C140 88 150 78 172 78C190 78 206 87 215 101C196 113 188 128 190 147C192 166 203 178 220 185C210 214 190 236 172 236C156 236 148 228 130 228C112 228 102 236 88 236C62 236 36 192 36 150C36 106 62 80 90 80C106 80 118 88 128 88ZM168 24C170 46 152 70 126 70C124 46 144 26 168 24Z"
    />
  );
}
