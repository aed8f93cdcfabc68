const DEFAULT_DELAY_MS = 300;

/** Calls the function a moment after the app has come to rest. */
export function requestInteractions(run?: () => void, delayMs = DEFAULT_DELAY_MS): void {
  if (run) requestIdleCallback(() => setTimeout(run, delayMs));
}
