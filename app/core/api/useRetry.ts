import { ONE_SECOND } from 'app/design-system/time/durations';
import { useEffect } from 'react';

const PAUSE_MS = 30 * ONE_SECOND;

interface FailingQuery {
  isError: boolean;
  refetch: () => void;
}

/** Asks again every half a minute for what can't be had: servers may fall silent while the internet is there. */
export function useRetry({ isError, refetch }: FailingQuery): void {
  useEffect(() => {
    if (!isError) return;
    const timer = setTimeout(refetch, PAUSE_MS);
    return () => clearTimeout(timer);
  }, [isError, refetch]);
}
