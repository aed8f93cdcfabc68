import { store } from './access';

/** Resolves with `true` once `isSo` returns true, or with `false` after `longestMs`. */
export async function waitForState(isSo: () => boolean, longestMs?: number): Promise<boolean> {
  if (isSo()) return true;
  return new Promise(resolve => {
    const settle = (answer: boolean) => {
      clearTimeout(timer);
      stop();
      resolve(answer);
    };
    const stop = store.subscribe(() => isSo() && settle(true));
    const timer = longestMs === undefined ? undefined : setTimeout(settle, longestMs, false);
  });
}
