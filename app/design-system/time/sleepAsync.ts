/**
 * Resolves once a timer of `ms` fires; callers get no way to cancel it.
 */
export const sleepAsync = (ms: number): Promise<void> =>
  new Promise(resolve => setTimeout(resolve, ms));
