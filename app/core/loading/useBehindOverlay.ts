import { showError } from 'app/core/toast/toasts';
import { nextFrame, sleepAsync } from 'app/design-system/time/waiting';
import { useCallback } from 'react';
import { SETTLING, useSetAppLoading } from './useAppLoading';
import { useOneAtATime } from './useOneAtATime';

const SETTLE_MS = 500;

interface Overlay {
  showText: (text: string) => void;
  /** For the end of what has moved something under the finger: a second tap would press that. */
  settle: () => Promise<void>;
}

/**
 * Runs an action behind the loading overlay. A second press on its button starts no second one, and an
 * error that the action doesn't explain itself is shown as a general one.
 */
export function useBehindOverlay() {
  const setLoading = useSetAppLoading();
  const runAlone = useOneAtATime();
  return useCallback(
    (run: (overlay: Overlay) => Promise<void>) =>
      runAlone(async () => {
        const settle = () => {
          setLoading(SETTLING);
          return sleepAsync(SETTLE_MS);
        };
        setLoading(true);
        try {
          // The overlay is drawn before the work holds the screen up.
          await nextFrame();
          await run({ showText: setLoading, settle });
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
