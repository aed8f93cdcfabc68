import { showError } from 'app/core/toast/toasts';
import { nextFrame } from 'app/design-system/time/waiting';
import { useCallback } from 'react';
import { useSetAppLoading } from './useAppLoading';
import { useOneAtATime } from './useOneAtATime';

/**
 * Runs an action behind the loading overlay. A second press on its button starts no second one, and an
 * error that the action doesn't explain itself is shown as a general one. The overlay can bear a text.
 */
export function useBehindOverlay() {
  const setLoading = useSetAppLoading();
  const runAlone = useOneAtATime();
  return useCallback(
    (run: (showText: (text: string) => void) => Promise<void>) =>
      runAlone(async () => {
        setLoading(true);
        try {
          // The overlay is drawn before the work holds the screen up.
          await nextFrame();
          await run(setLoading);
        } catch (error) {
          Log.error('useBehindOverlay', error);
          showError(error);
        } finally {
          setLoading(false);
        }
      }),
    [runAlone, setLoading],
  );
}
