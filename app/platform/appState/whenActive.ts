import { appState } from '.';

/** Resolves at once if the app is in the foreground, otherwise when it returns there. */
export const whenActive = (): Promise<void> =>
  new Promise(resolve => {
    if (appState.getCurrent() === 'active') return resolve();
    const stop = appState.subscribe(status => {
      if (status !== 'active') return;
      stop();
      resolve();
    });
  });
