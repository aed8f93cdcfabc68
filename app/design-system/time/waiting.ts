import { waitAtMost } from 'kits/waitAtMost';
import { useEffect, useState } from 'react';

/** A second tap within this time belongs to the first, even if something else is under the finger by then. */
export const DOUBLE_TAP_MS = 300;

export const sleepAsync = (ms: number): Promise<void> =>
  new Promise(resolve => setTimeout(resolve, ms));

/** The promises' results, no earlier than after `decay` milliseconds. */
export const decayAsync = <Result>(promises: Promise<Result>[], { decay = 1000 } = {}) =>
  Promise.all([...promises, sleepAsync(decay)]);

/** Like `Promise.race`, but resolves with `undefined` after the time-out. */
export const timeOutAsync = <Result>(
  promises: Promise<Result>[],
  onTimeOut?: () => void,
  { timeOut = 10_000 } = {},
): Promise<Result | undefined> =>
  waitAtMost(timeOut, Promise.race(promises), () => void onTimeOut?.());

/** Resolves on the next animation frame, or `extraMs` milliseconds after it. */
export async function nextFrame(extraMs?: number): Promise<void> {
  await new Promise(resolve => requestAnimationFrame(resolve));
  if (extraMs !== undefined) await sleepAsync(extraMs);
}

const AT_THE_LATEST_MS = 2000;

const firstThings = new Set<Promise<unknown>>();
const FIRST_FOR_MS = 5000;

/** Marks a promise that the user waits for. Until it settles, for at most five seconds, `whenIdle` keeps waiting. */
export function comesFirst(awaited: Promise<unknown>): void {
  const end = waitAtMost(FIRST_FOR_MS, awaited).catch(() => undefined);
  firstThings.add(end);
  void end.then(() => firstThings.delete(end));
}

/** Resolves once the rendered content is on the screen and the app is idle. */
export async function whenIdle(): Promise<void> {
  do {
    await Promise.all(firstThings);
    await new Promise<void>(resolve => {
      // Wait for a frame first: before it, the app may look idle although its first screen isn't painted yet.
      requestAnimationFrame(() =>
        requestIdleCallback(() => resolve(), { timeout: AT_THE_LATEST_MS }),
      );
    });
  } while (firstThings.size > 0);
}

const DEFAULT_DELAY_MS = 300;
/**
 * The longest wait for an idle moment. The app's animations are over by then, and Chromium reports no idle time for
 * more than a second after a scroll.
 */
const REST_AT_THE_LATEST_MS = 400;

/** Calls `run` a moment after the app has become idle. */
export function requestInteractions(run?: () => void, delayMs = DEFAULT_DELAY_MS): void {
  if (run) requestIdleCallback(() => setTimeout(run, delayMs), { timeout: REST_AT_THE_LATEST_MS });
}

const SIGN_DELAY_MS = 500;

/** After this time without a response, a network counts as slow, and the user is told. */
export const SLOW_NETWORK_MS = 3000;

/** Becomes true once a wait is long enough for a loading indicator. In a short wait, the indicator would only flash. */
export function useLongWait(isWaiting = true, delayMs = SIGN_DELAY_MS): boolean {
  const [isLong, setLong] = useState(false);
  useEffect(() => {
    if (!isWaiting) return undefined;
    const timer = setTimeout(setLong, delayMs, true);
    return () => {
      clearTimeout(timer);
      setLong(false);
    };
  }, [isWaiting, delayMs]);
  return isLong;
}

/** Becomes true a moment after the first render. Use it to delay content that the user doesn't look at first. */
export function useSettled(): boolean {
  const [isSettled, setIsSettled] = useState(false);
  useEffect(() => requestInteractions(() => setIsSettled(true)), []);
  return isSettled;
}
