import { useOneAtATime } from 'app/core/loading/useOneAtATime';
import { DOUBLE_TAP_MS, sleepAsync } from 'app/design-system/time/waiting';

/**
 * Returns a function that removes an entry of a list, and then ignores further calls for a moment. The next entry moves
 * under the finger, where the second tap of a double tap would remove it, too.
 */
export function useRemoval() {
  const runAlone = useOneAtATime();
  return (remove: () => void) =>
    void runAlone(async () => {
      remove();
      await sleepAsync(DOUBLE_TAP_MS);
    });
}
