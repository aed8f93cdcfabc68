import { useRef } from 'react';

const KEPT_TIMES = 6;
const MIN_PAUSE_MS = 600;
const MAX_PAUSE_MS = 3000;

/**
 * Call the returned function at each key. It returns how long the user must then type nothing for a pause, in ms.
 *
 * Some people type slowly, or in groups such as 25 12 80. So a pause is longer than the last times between two keys,
 * except for the longest: it may be the rest between two PINs.
 */
export function useTypingPause(): () => number {
  const lastKeyAt = useRef<number>(undefined);
  const times = useRef<number[]>([]);
  return () => {
    const now = performance.now();
    if (lastKeyAt.current !== undefined) {
      times.current = [...times.current, now - lastKeyAt.current].slice(-KEPT_TIMES);
    }
    lastKeyAt.current = now;
    const [, secondLongest = 0] = [...times.current].sort((a, b) => b - a);
    return Math.min(Math.max(1.25 * secondLongest, MIN_PAUSE_MS), MAX_PAUSE_MS);
  };
}
