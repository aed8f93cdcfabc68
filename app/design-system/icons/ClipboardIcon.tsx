/*
 * `ClipboardText` fixed to its filled weight, 32 points large by default.
 */
import { ClipboardText } from './ClipboardText';
import type { IconProps } from './IconProps';

export function ClipboardIcon({ size = 32, ...props }: IconProps) {
  return <ClipboardText {...props} size={size} weight="fill" />;
}
