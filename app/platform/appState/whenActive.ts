import { appState } from '.';

/** Resolves at once while the app is in front, and otherwise when somebody comes back to it. */
export const whenActive = (): Promise<void> =>
  new Promise(resolve => {
    if (appState.getCurrent() === 'active') return resolve();
    const stop = appState.subscribe(status => {
      if (status !== 'active') return;
      stop();
      resolve();
    });
  });
