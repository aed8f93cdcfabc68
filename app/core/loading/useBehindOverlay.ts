import { showError } from 'app/core/toast/toasts';
import { nextFrame, sleepAsync } from 'app/design-system/time/waiting';
import { useCallback } from 'react';
import { SETTLING, useSetAppLoading } from './useAppLoading';
import { useOneAtATime } from './useOneAtATime';

const SETTLE_MS = 500;

/**
 * Runs an action behind the loading overlay. A second press on its button starts no second one, and an
 * error that the action doesn't explain itself is shown as a general one. The overlay can bear a text. An
 * action that ends with `settle` has moved something under the finger, which a second tap would press.
 */
export function useBehindOverlay() {
  const setLoading = useSetAppLoading();
  const runAlone = useOneAtATime();
  return useCallback(
    (run: (showText: (text: string) => void, settle: () => Promise<void>) => Promise<void>) =>
      runAlone(async () => {
        const settle = () => {
          setLoading(SETTLING);
          return sleepAsync(SETTLE_MS);
        };
        setLoading(true);
        try {
          // The overlay is drawn before the work holds the screen up.
          await nextFrame();
          await run(setLoading, settle);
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
