import { useSyncExternalStore } from 'react';

/** Below a layer within a screen. */
const SCREENS = -1;
/** A layer within a screen, or one that nobody sees yet. */
export const IN_SCREEN = 0;
/** The little browser lies over all screens and below all sheets. */
export const LITTLE_BROWSER = 1;

/** The levels of what lies over the screens and waits for the user: what has the higher one lies above. */
const open: number[] = [];
let last = LITTLE_BROWSER;
const watchers = new Set<() => void>();

/** For a sheet and the like: they lie above each other in the order in which they came. */
export function takeNextLevel(): number {
  last += 1;
  return last;
}

/** Counts a layer until the answer is called. */
export function addOpenLayer(level: number): () => void {
  open.push(level);
  tell();
  return () => {
    open.splice(open.indexOf(level), 1);
    tell();
  };
}

function tell() {
  for (const watcher of watchers) watcher();
}

function watch(watcher: () => void): () => void {
  watchers.add(watcher);
  return () => void watchers.delete(watcher);
}

/** Whether anything waits for the user above a level, by default above the screens. */
export const useIsCovered = (level = SCREENS): boolean =>
  useSyncExternalStore(watch, () => open.some(other => other > level));
