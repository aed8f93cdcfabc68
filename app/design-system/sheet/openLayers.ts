import { useSyncExternalStore } from 'react';

/** The level of the screens, below all layers. */
const SCREENS = -1;
/** The level of a layer within a screen, or of one that shows nothing yet. */
export const IN_SCREEN = 0;
/** The little browser lies over all screens and below all sheets. */
export const LITTLE_BROWSER = 1;

/** The levels of all open layers above the screens. A layer with a higher level lies above the others. */
const open: number[] = [];
let last = LITTLE_BROWSER;
const watchers = new Set<() => void>();

/** Returns a level for a new sheet or similar layer, above all earlier ones. */
export function takeNextLevel(): number {
  last += 1;
  return last;
}

/** Adds an open layer. Returns a function that removes it. */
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

/** Whether any layer is open above `level`, by default above the screens. */
export const useIsCovered = (level = SCREENS): boolean =>
  useSyncExternalStore(watch, () => open.some(other => other > level));
