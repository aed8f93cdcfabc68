import { useCallback, useRef } from 'react';

/** Runs an action, and no second one before it has ended: people press twice. */
export function useOneAtATime() {
  const isRunning = useRef(false);
  return useCallback(async (run: () => Promise<void>) => {
    if (isRunning.current) return;
    isRunning.current = true;
    try {
      await run();
    } finally {
      isRunning.current = false;
    }
  }, []);
}
