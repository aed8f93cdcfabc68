import { useCallback, useRef } from 'react';

/** Runs an action only if the last one has ended: people press twice. */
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
