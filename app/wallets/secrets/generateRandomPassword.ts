import { drawBelow } from './drawBelow';

/** A PIN that nobody chose: decimal digits, the first not 0. */
export function generateRandomPassword(length: number): string {
  const rest = Array.from({ length: length - 1 }, () => drawBelow(10));
  return [1 + drawBelow(9), ...rest].join('');
}
