/*
 * The bare letter f as one filled outline, without the disc of `FacebookIcon`.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function FacebookSimple(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      solid="M150 232V146H181L187 108H150V86C150 74 156 66 171 66H190V34C182 32 170 31 160 31C129 31 110 50 110 81V108H74V146H110V232Z"
    />
  );
}
