import { IN_SCREEN, useIsCovered } from 'app/design-system/sheet/openLayers';
import { nextFrame } from 'app/design-system/time/waiting';
import { useEffect, useState } from 'react';

const READING_MS = 1000;
const STEPS = 10;

/** What the user agrees to, once all of it is shown: `true`, or a text that changes with it. */
type Terms = string | boolean | undefined;

/**
 * Whether the user can confirm a payment or a swap: once its terms have been shown for a second, with no sheet above
 * them. An impatient user presses the last button again, and this one may be in the same place.
 */
export function usePaymentTakesTaps(terms: Terms): boolean {
  const isCovered = useIsCovered(IN_SCREEN);
  return useHasBeenShown(!isCovered && terms);
}

/**
 * Whether the user can approve a site's request. Its sheet may open under a finger, so taps count only after it has
 * been shown completely for a second.
 */
export function useSheetTakesTaps(isWhole = true) {
  const [isStanding, setStanding] = useState(false);
  return {
    takesTaps: useHasBeenShown(isStanding && isWhole),
    /** Pass it to the sheet. */
    onChange: (index: number) => setStanding(index >= 0),
  };
}

/**
 * Whether the same terms have been shown for a second. It is split into ten steps, and each of them needs a frame. If a
 * page blocked the app, a single timer would be over before anything is painted.
 */
function useHasBeenShown(terms: Terms): boolean {
  const [read, setRead] = useState<Terms>();
  useEffect(() => {
    if (!terms) return;
    let isWanted = true;
    const wait = async () => {
      for (let step = 0; step < STEPS && isWanted; step++) await nextFrame(READING_MS / STEPS);
      if (isWanted) setRead(terms);
    };
    void wait();
    return () => {
      isWanted = false;
      setRead(undefined);
    };
  }, [terms]);
  return Boolean(terms) && read === terms;
}
