import { showError } from 'app/core/toast/toasts';
import { nextFrame, sleepAsync } from 'app/design-system/time/waiting';
import { useCallback } from 'react';
import { SETTLING, useSetAppLoading } from './useAppLoading';
import { useOneAtATime } from './useOneAtATime';

const SETTLE_MS = 500;

interface Overlay {
  showText: (text: string) => void;
  /**
   * Blocks touches for another moment. Call it after something has moved under the finger, where the second tap of a
   * double tap would hit it.
   */
  settle: () => Promise<void>;
}

/**
 * Runs an action behind the loading overlay. A second press on its button doesn't start it again. If the action fails,
 * the error is shown.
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
          // The overlay must be rendered before the work blocks the screen.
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
