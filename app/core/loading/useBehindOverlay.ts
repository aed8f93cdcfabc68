import { nextFrame } from 'app/design-system/time/waiting';
import { useCallback } from 'react';
import { useSetAppLoading } from './useAppLoading';
import { useOneAtATime } from './useOneAtATime';

/** Runs an action behind the loading overlay. A second press on its button starts no second one. */
export function useBehindOverlay() {
  const setLoading = useSetAppLoading();
  const runAlone = useOneAtATime();
  return useCallback(
    (run: () => Promise<void>) =>
      runAlone(async () => {
        setLoading(true);
        try {
          // The overlay is drawn before the work holds the screen up.
          await nextFrame();
          await run();
        } finally {
          setLoading(false);
        }
      }),
    [runAlone, setLoading],
  );
}
