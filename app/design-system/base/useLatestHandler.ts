import { useCallback, useInsertionEffect, useRef } from 'react';

/** A function that stays the same between renders and calls the handler of the last one. */
export function useLatestHandler<Arguments extends unknown[]>(
  handler: ((...args: Arguments) => void) | null | undefined,
): (...args: Arguments) => void {
  const latest = useRef(handler);
  useInsertionEffect(() => {
    latest.current = handler;
  });
  return useCallback((...args) => latest.current?.(...args), []);
}
