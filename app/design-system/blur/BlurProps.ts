/*
 * An animated view's properties plus the tint and strength of its blur.
 */
import type { ReanimatedViewProps } from '../base/View';

export interface BlurProps extends ReanimatedViewProps {
  type: 'dark' | 'extraDark';
  /** 0 to 1. */
  strength: number;
}
