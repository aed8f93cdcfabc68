import { nextFrame } from 'app/design-system/time/waiting';
import { useCallback, useRef } from 'react';
import { useSetAppLoading } from './useAppLoading';

/** Runs an action behind the loading overlay. A second press on its button starts no second one. */
export function useBehindOverlay() {
  const setLoading = useSetAppLoading();
  const isRunning = useRef(false);
  return useCallback(
    async (run: () => Promise<void>) => {
      if (isRunning.current) return;
      isRunning.current = true;
      setLoading(true);
      try {
        // The overlay is drawn before the work holds the screen up.
        await nextFrame();
        await run();
      } finally {
        setLoading(false);
        isRunning.current = false;
      }
    },
    [setLoading],
  );
}
