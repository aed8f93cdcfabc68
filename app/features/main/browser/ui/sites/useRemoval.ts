import { useOneAtATime } from 'app/core/loading/useOneAtATime';
import { DOUBLE_TAP_MS, sleepAsync } from 'app/design-system/time/waiting';

/**
 * Removes one of several. What comes next moves up under the finger, where a second tap would remove
 * that one too.
 */
export function useRemoval() {
  const runAlone = useOneAtATime();
  return (remove: () => void) =>
    void runAlone(async () => {
      remove();
      await sleepAsync(DOUBLE_TAP_MS);
    });
}
