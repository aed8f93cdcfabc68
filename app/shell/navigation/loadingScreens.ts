let loading = 0;
let waiting: (() => void)[] = [];

/** Call it when a screen's code is waited for; returns what ends that. */
export function addLoadingScreen(): () => void {
  loading++;
  return () => {
    loading--;
    if (loading > 0) return;
    for (const go of waiting) go();
    waiting = [];
  };
}

/** Resolves when what should be seen is drawn, which is at once if no screen is loading. */
export function screensLoaded(): Promise<void> {
  return new Promise(resolve => {
    if (loading > 0) waiting.push(resolve);
    else resolve();
  });
}
