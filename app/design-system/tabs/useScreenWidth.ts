/*
 * Re-renders a component when the screen width changes; other size changes leave the snapshot
 * equal.
 */
import { screen } from 'app/platform/screen';
import { useSyncExternalStore } from 'react';

export const useScreenWidth = (): number =>
  useSyncExternalStore(screen.subscribe, () => screen.getSizes().screen.width);
