import { announce } from 'app/platform/announce';
import type { KnownAs } from 'app/platform/announce/types';
import { Children, isValidElement, type ReactNode, useEffect } from 'react';

interface ToldProps {
  /** The text, without elements in it. */
  content: ReactNode;
  knownAs?: KnownAs;
}

/**
 * Stands in what appears by itself, such as an error, and has phones say it: they make nothing of `role="alert"` and
 * `role="status"`, by which browsers do. A `Text` with one of these does it already.
 */
export function Told({ content, knownAs }: ToldProps) {
  const parts = Children.toArray(content);
  const text = parts.some(isValidElement) ? '' : parts.join('');
  useEffect(() => {
    if (text) announce(text, knownAs);
  }, [text, knownAs]);
  return null;
}
