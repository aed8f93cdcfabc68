import { safeNumber } from 'app/amounts/safeNumber';
import { nextFrame, SLOW_NETWORK_MS, useLongWait } from 'app/design-system/time/waiting';
import { appState } from 'app/platform/appState';
import { useEffect, useState, useSyncExternalStore } from 'react';

const STEPS = 10;
const STEP_MS = 100;
/** Fees move a little all the time. */
const FEE_LEAP = 1.5;

export interface Review {
  /** Whether all that is to be read is there, and stands still. */
  isThere?: boolean;
  /** Whether every amount and name is known. The others are waited for, but not for long: a chain may stay silent. */
  isTold?: boolean;
  price?: string;
  /** What the person has chosen. Another choice may have any price. */
  choice?: unknown;
  /** The price has leapt up once it is more than so many times the one that was read. */
  leap?: number;
  warning?: string;
}

/**
 * Whether a person can have read what a press would agree to. Nobody has while the review opens: its button
 * lies where the one before it was, which may get a second tap. Nor when a warning has just come, an
 * amount was told late, the price has leapt up, unless by the person's own choice, or somebody else's sheet has gone
 * that lay above.
 */
export function useCanHaveRead({
  isThere = true,
  isTold = true,
  price,
  choice,
  leap = FEE_LEAP,
  warning = '',
}: Review = {}): boolean {
  const uncovered = useSyncExternalStore(watchUncovered, () => timesUncovered);
  const isSilent = useLongWait(!isTold, SLOW_NETWORK_MS);
  const review = isThere && (isTold || isSilent) ? `${uncovered} ${isTold} ${warning}` : undefined;
  const [readReview, setReadReview] = useState<string>();
  useEffect(() => {
    if (review === undefined) return;
    const stop = afterReading(() => setReadReview(review));
    return () => {
      stop();
      setReadReview(undefined);
    };
  }, [review]);

  const [read, setRead] = useState({ price, choice });
  const isSameChoice = read.choice === choice;
  const hasLeapt = isSameChoice && safeNumber(price).gt(safeNumber(read.price).times(leap));
  // While nobody knows the price, the last one is what was read.
  if (price !== undefined && !hasLeapt && (read.price !== price || !isSameChoice)) {
    setRead({ price, choice });
  }
  useEffect(() => {
    if (!hasLeapt) return;
    return afterReading(() => setRead({ price, choice }));
  }, [hasLeapt, price, choice]);
  return review !== undefined && readReview === review && !hasLeapt;
}

/** The same for a sheet that others bring up. It stands still once it tells of a change. */
export function useSheetReview({ isThere = true, ...review }: Review = {}) {
  const [isStanding, setStanding] = useState(false);
  return {
    canHaveRead: useCanHaveRead({ ...review, isThere: isThere && isStanding }),
    onChange: (index: number) => setStanding(index >= 0),
  };
}

/**
 * Waits for a second, in steps of which each needs a frame: a page can keep the app busy, and a single timer
 * would be over by the time the review is drawn.
 */
function afterReading(end: () => void): () => void {
  let isWanted = true;
  const wait = async () => {
    for (let step = 0; step < STEPS && isWanted; step++) await nextFrame(STEP_MS);
    if (isWanted) end();
  };
  void wait();
  return () => {
    isWanted = false;
  };
}

let timesUncovered = 0;
const watchers = new Set<() => void>();

function watchUncovered(watcher: () => void): () => void {
  watchers.add(watcher);
  // A page's dialog may have its button where the review has its own.
  const stop = appState.onUncovered(uncoverReviews);
  return () => {
    stop();
    watchers.delete(watcher);
  };
}

/** To be called when a sheet has gone that others had brought up: the next tap may still be meant for it. */
export function uncoverReviews(): void {
  timesUncovered += 1;
  for (const watcher of watchers) watcher();
}
