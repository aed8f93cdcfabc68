import type { ReactNode } from 'react';
import { Shimmer, type ShimmerProps } from './Shimmer';

/** Shows a placeholder until its content is there. A content of false or 0 is one. */
export function ShimmerContainer({
  children,
  ...props
}: Omit<ShimmerProps, 'children'> & { children?: ReactNode }) {
  const isMissing = children === undefined || children === null || children === '';
  return isMissing ? <Shimmer {...props} /> : children;
}
