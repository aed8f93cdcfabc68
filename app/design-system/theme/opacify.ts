import { translucent } from '../tokens/palette';

/** A colour of the theme ("#136aec") at an opacity in percent. */
export const opacify = (percentage: number, hex: string): string =>
  translucent(hex, percentage / 100);
