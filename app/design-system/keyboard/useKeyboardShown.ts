import { useEffect } from 'react';
import { useLatestHandler } from '../base/hooks';
import type { KeyboardListeners } from './KeyboardListeners';

/** Browsers tell of no keyboard: here one that is a point high is always there. */
export function useKeyboardShown({ onShown }: KeyboardListeners): void {
  const shown = useLatestHandler(onShown);
  useEffect(() => {
    // A listener may be async: React would take what it gives for the end of the effect.
    shown(1);
  }, [shown]);
}
