import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function Kestrel(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      solid="M232 146C236 114 222 92 194 86C186 50 158 28 120 28C68 28 30 68 30 124C30 174 58 214 106 236C92 196 102 152 138 122C130 164 138 204 168 230C158 204 158 184 168 164C182 160 191 150 195 137C209 131 222 135 232 146ZM156 73A13 13 0 1 0 156 99A13 13 0 1 0 156 73Z"
    />
  );
}
