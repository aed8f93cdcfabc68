/*
 * Strokes a wallet whose outline stays open at the lower right, which leaves room for a cross from
 * 164 to 212.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function WalletX(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      line="M40 68V188A20 20 0 0 0 60 208H132M40 68A20 20 0 0 0 60 88H208A8 8 0 0 1 216 96V136M40 68A20 20 0 0 1 60 48H184M164 168L212 216M212 168L164 216"
    />
  );
}
