import { useAppSelector } from 'app/core/store/hooks';
import { DOUBLE_TAP_MS, nextFrame } from 'app/design-system/time/waiting';
import { useEffect, useState } from 'react';

const SHEET_MS = 1000;
const STEPS = 10;

/** Whether one's own payment can be agreed to: not by the second half of a double tap, nor below a site's sheet. */
export function usePaymentTakesTaps(): boolean {
  const isOnTop = useAppSelector(({ actionQueue }) => actionQueue.currentAction === null);
  return useHasStood(isOnTop, DOUBLE_TAP_MS);
}

/** The same for a site's sheet, which may come up under a finger. Time counts from when it stands there whole. */
export function useSheetTakesTaps(isWhole = true) {
  const [isStanding, setStanding] = useState(false);
  return {
    takesTaps: useHasStood(isStanding && isWhole, SHEET_MS),
    /** For the sheet itself. */
    onChange: (index: number) => setStanding(index >= 0),
  };
}

/**
 * Waits in steps of which each needs a frame: a page can keep the app busy, and a single timer would be over by the time
 * that anything is drawn.
 */
function useHasStood(isThere: boolean, ms: number): boolean {
  const [hasStood, setHasStood] = useState(false);
  useEffect(() => {
    if (!isThere) return;
    let isWanted = true;
    const wait = async () => {
      for (let step = 0; step < STEPS && isWanted; step++) await nextFrame(ms / STEPS);
      if (isWanted) setHasStood(true);
    };
    void wait();
    return () => {
      isWanted = false;
      setHasStood(false);
    };
  }, [isThere, ms]);
  return isThere && hasStood;
}
