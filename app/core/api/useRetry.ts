import { ONE_SECOND } from 'app/design-system/time/durations';
import { useEffect } from 'react';

const PAUSE_MS = 30 * ONE_SECOND;

interface FailingQuery {
  isError: boolean;
  refetch: () => void;
}

/** Refetches a failed query every 30 seconds: a server may be unreachable although the internet works. */
export function useRetry({ isError, refetch }: FailingQuery): void {
  useEffect(() => {
    if (!isError) return;
    const timer = setTimeout(refetch, PAUSE_MS);
    return () => clearTimeout(timer);
  }, [isError, refetch]);
}
