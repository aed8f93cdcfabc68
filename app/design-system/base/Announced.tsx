import { announce } from 'app/platform/announce';
import type { KnownAs } from 'app/platform/announce/types';
import { Children, isValidElement, type ReactNode, useEffect } from 'react';

interface AnnouncedProps {
  /** Plain text. Content with elements in it isn't announced. */
  content: ReactNode;
  knownAs?: KnownAs;
}

/**
 * Makes phones announce a text that appears by itself, such as an error. They ignore `role="alert"` and
 * `role="status"`, which browsers announce. A `Text` with one of these roles already contains an `Announced`.
 */
export function Announced({ content, knownAs }: AnnouncedProps) {
  const parts = Children.toArray(content);
  const text = parts.some(isValidElement) ? '' : parts.join('');
  useEffect(() => {
    if (text) announce(text, knownAs);
  }, [text, knownAs]);
  return null;
}
