let loading = 0;
let waiting: (() => void)[] = [];

/** Call this when the code of a screen starts to load. Returns a function to call once it is loaded. */
export function addLoadingScreen(): () => void {
  loading++;
  return () => {
    loading--;
    if (loading > 0) return;
    for (const go of waiting) go();
    waiting = [];
  };
}

/** Resolves once no screen is loading any more. */
export function screensLoaded(): Promise<void> {
  return new Promise(resolve => {
    if (loading > 0) waiting.push(resolve);
    else resolve();
  });
}
