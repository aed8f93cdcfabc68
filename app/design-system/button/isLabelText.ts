import { Children, type ReactNode } from 'react';

/** Whether a button's children are a text, also in pieces such as `Send {symbol}`. */
export function isLabelText(children: ReactNode): boolean {
  const pieces = Children.toArray(children);
  return (
    pieces.length > 0 &&
    pieces.every(piece => typeof piece === 'string' || typeof piece === 'number')
  );
}
