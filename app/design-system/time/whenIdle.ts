const AT_THE_LATEST_MS = 2000;

/** Resolves when what is drawn has reached the screen and nothing else is waiting. */
export const whenIdle = (): Promise<void> =>
  new Promise(resolve => {
    // A frame first: before it the app may look idle with its first screen still to be painted.
    requestAnimationFrame(() =>
      requestIdleCallback(() => resolve(), { timeout: AT_THE_LATEST_MS }),
    );
  });
