import { useAppSelector } from 'app/core/store/hooks';
import { DOUBLE_TAP_MS, nextFrame } from 'app/design-system/time/waiting';
import { useEffect, useState } from 'react';

const SHEET_MS = 1000;
const STEPS = 10;

/**
 * Whether the user can confirm a payment. Ignores the second tap of a double tap, and taps while a site's sheet is
 * open.
 */
export function usePaymentTakesTaps(): boolean {
  const isOnTop = useAppSelector(({ actionQueue }) => actionQueue.currentAction === null);
  return useHasBeenShown(isOnTop, DOUBLE_TAP_MS);
}

/**
 * Whether the user can approve a site's request. Its sheet may open under a finger, so taps count only after it has
 * been shown completely for a second.
 */
export function useSheetTakesTaps(isWhole = true) {
  const [isStanding, setStanding] = useState(false);
  return {
    takesTaps: useHasBeenShown(isStanding && isWhole, SHEET_MS),
    /** Pass it to the sheet. */
    onChange: (index: number) => setStanding(index >= 0),
  };
}

/**
 * Whether `isThere` has been true for `ms`. The time is split into ten steps, and each of them needs a frame. If a page
 * blocked the app, a single timer would be over before anything is painted.
 */
function useHasBeenShown(isThere: boolean, ms: number): boolean {
  const [hasBeenShown, setHasBeenShown] = useState(false);
  useEffect(() => {
    if (!isThere) return;
    let isWanted = true;
    const wait = async () => {
      for (let step = 0; step < STEPS && isWanted; step++) await nextFrame(ms / STEPS);
      if (isWanted) setHasBeenShown(true);
    };
    void wait();
    return () => {
      isWanted = false;
      setHasBeenShown(false);
    };
  }, [isThere, ms]);
  return isThere && hasBeenShown;
}
