import { useEffect } from 'react';
import { useLatestHandler } from '../base/hooks';
import type { KeyboardListeners } from './KeyboardListeners';

/** Browsers don't report the keyboard. So here it counts as always open, with a height of 1 point. */
export function useKeyboardShown({ onShown }: KeyboardListeners): void {
  const shown = useLatestHandler(onShown);
  useEffect(() => {
    // Don't return the result. An async listener returns a promise, which React would take for the effect's cleanup
    // function.
    shown(1);
  }, [shown]);
}
