import { useLayoutEffect } from 'react';
import type { UseUnfocusedKeys } from './types';

const TEXT_FIELD = 'input, textarea, [contenteditable]';

function isInFront(element: HTMLElement): boolean {
  const { x, y, width, height } = element.getBoundingClientRect();
  return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
}

export const useUnfocusedKeys: UseUnfocusedKeys = (view, isOn, onKey) => {
  // A layout effect, because the user may type as soon as the view is visible.
  useLayoutEffect(() => {
    if (!isOn || typeof document === 'undefined') return undefined;
    const handOn = ({ target, key, ctrlKey, metaKey, altKey }: KeyboardEvent) => {
      const element = view.current as unknown as HTMLElement;
      const isTaken =
        target instanceof Element && (element.contains(target) || target.closest(TEXT_FIELD));
      if (isTaken || ctrlKey || metaKey || altKey) return;
      if (isInFront(element)) onKey(key);
    };
    document.addEventListener('keydown', handOn);
    return () => document.removeEventListener('keydown', handOn);
  }, [view, isOn, onKey]);
};
