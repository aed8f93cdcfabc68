import { getColors } from './getColors';
import { hashCode } from './hashCode';

export interface MarbleElement {
  color: string;
  /** Whole degrees between -360 and 360. */
  rotate: number;
}

/** The rest of a number in a range, negative when the number's digit at the position is even. */
export function getUnit(value: number, range: number, digit?: number): number {
  const unit = value % range;
  const isEven = digit && Math.floor(value / 10 ** digit) % 2 === 0;
  return isEven && unit ? -unit : unit;
}

/** The ground and the two shapes of a name's picture: always the same for the same name. */
export function generateColors(name: string): [MarbleElement, MarbleElement, MarbleElement] {
  const colors = getColors(name);
  const hash = hashCode(name);
  const element = (index: number): MarbleElement => ({
    color: colors[(hash + index) % colors.length] ?? '',
    rotate: getUnit(hash * (index + 1), 360, 1),
  });
  return [element(0), element(1), element(2)];
}
