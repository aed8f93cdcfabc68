import { announce } from 'app/platform/announce';
import type { KnownAs } from 'app/platform/announce/types';
import { Children, isValidElement, type ReactNode, useEffect } from 'react';

interface ToldProps {
  /** Plain text. Content with elements in it isn't announced. */
  content: ReactNode;
  knownAs?: KnownAs;
}

/**
 * Makes phones announce a text that appears by itself, such as an error. They ignore `role="alert"` and
 * `role="status"`, which browsers announce. A `Text` with one of these roles already contains a `Told`.
 */
export function Told({ content, knownAs }: ToldProps) {
  const parts = Children.toArray(content);
  const text = parts.some(isValidElement) ? '' : parts.join('');
  useEffect(() => {
    if (text) announce(text, knownAs);
  }, [text, knownAs]);
  return null;
}
