import { useEffect, useState } from 'react';

/** Within this time a second tap still belongs to the first, whatever lies under the finger by then. */
export const DOUBLE_TAP_MS = 300;

export const sleepAsync = (ms: number): Promise<void> =>
  new Promise(resolve => setTimeout(resolve, ms));

/** The promises' results, no earlier than after `decay` milliseconds. */
export const decayAsync = <Result>(promises: Promise<Result>[], { decay = 1000 } = {}) =>
  Promise.all([...promises, sleepAsync(decay)]);

/** Settles like the first promise to settle, or resolves with nothing after the time-out. */
export async function timeOutAsync<Result>(
  promises: Promise<Result>[],
  onTimeOut?: () => void,
  { timeOut = 10_000 } = {},
): Promise<Result | undefined> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<undefined>(resolve => {
    timer = setTimeout(() => {
      onTimeOut?.();
      resolve(undefined);
    }, timeOut);
  });
  try {
    return await Promise.race([...promises, late]);
  } finally {
    clearTimeout(timer);
  }
}

/** Resolves on the next animation frame, and after the given milliseconds more. */
export async function nextFrame(extraMs?: number): Promise<void> {
  await new Promise(resolve => requestAnimationFrame(resolve));
  if (extraMs !== undefined) await sleepAsync(extraMs);
}

const AT_THE_LATEST_MS = 2000;

const firstThings = new Set<Promise<unknown>>();
const FIRST_FOR_MS = 5000;

/** Says that the user waits for this. Until it is there, or for some seconds, the app isn't idle. */
export function comesFirst(awaited: Promise<unknown>): void {
  const end = timeOutAsync([awaited], undefined, { timeOut: FIRST_FOR_MS }).catch(() => undefined);
  firstThings.add(end);
  void end.then(() => firstThings.delete(end));
}

/** Resolves when what is drawn has reached the screen and nothing else is waiting. */
export async function whenIdle(): Promise<void> {
  do {
    await Promise.all(firstThings);
    await new Promise<void>(resolve => {
      // A frame first: before it the app may look idle with its first screen still to be painted.
      requestAnimationFrame(() =>
        requestIdleCallback(() => resolve(), { timeout: AT_THE_LATEST_MS }),
      );
    });
  } while (firstThings.size > 0);
}

const DEFAULT_DELAY_MS = 300;
/** Our animations are over by then. Chromium isn't idle for a second and more after a scroll. */
const REST_AT_THE_LATEST_MS = 400;

/** Calls the function a moment after the app has come to rest. */
export function requestInteractions(run?: () => void, delayMs = DEFAULT_DELAY_MS): void {
  if (run) requestIdleCallback(() => setTimeout(run, delayMs), { timeout: REST_AT_THE_LATEST_MS });
}

const SIGN_DELAY_MS = 500;

/** After this time a network that hasn't answered is slow enough to be named. */
export const SLOW_NETWORK_MS = 3000;

/** Turns true once a wait is long enough for a sign of it, which before would only flash. */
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

/** Turns true a moment after the screen has been drawn: time for what the eye doesn't look for first. */
export function useSettled(): boolean {
  const [isSettled, setIsSettled] = useState(false);
  useEffect(() => requestInteractions(() => setIsSettled(true)), []);
  return isSettled;
}
