import { useSyncExternalStore } from 'react';

let count = 0;
const watchers = new Set<() => void>();

function change(by: number) {
  count += by;
  for (const watcher of watchers) watcher();
}

/** Counts a layer until the answer is called. */
export function addOpenLayer(): () => void {
  change(1);
  return () => change(-1);
}

function watch(watcher: () => void): () => void {
  watchers.add(watcher);
  return () => void watchers.delete(watcher);
}

/** Whether a sheet or anything else lies over the screens and waits for the user. */
export const useIsCovered = (): boolean => useSyncExternalStore(watch, () => count > 0);
