import { useMemoizedFn } from './useMemoizedFn';

/** A function that stays the same between renders and calls the last one's handler, if any. */
export const useLatestHandler = <Arguments extends unknown[]>(
  handler: ((...args: Arguments) => void) | null | undefined,
): ((...args: Arguments) => void) => useMemoizedFn((...args: Arguments) => handler?.(...args));
