import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function Polygon(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      line="M146 106L110 150M186 36L224 58V102L186 124L146 102V58ZM70 132L110 154V198L70 220L32 198V154Z"
      lineWidth={22}
    />
  );
}
