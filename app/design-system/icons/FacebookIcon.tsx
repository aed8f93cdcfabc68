/*
 * A disc with an f cut out; one outline follows both, so the stem is open at the bottom.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';

export function FacebookIcon(props: IconProps) {
  return (
    <DrawnIcon
      {...props}
      solid="M146 230.4A104 104 0 1 0 110 230.4V154H82V120H110V98C110 70 126 55 151 55C161 55 170 56 176 57V86H161C150 86 146 92 146 101V120H175L170 154H146Z"
    />
  );
}
