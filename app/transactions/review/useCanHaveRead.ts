import { safeNumber } from 'app/amounts/safeNumber';
import { useEffect, useState } from 'react';
import type { CustomParams } from './feeData';

/** Fees move a little all the time. */
const LEAP = 1.5;
const READING_MS = 1500;

/**
 * Whether a person can have read the fee that is shown. Nobody has when it leaps up just before the press
 * that agrees to it. What comes of the person's own choice needs no time.
 */
export function useIsFeeRead(fee: string | undefined, choice: CustomParams): boolean {
  const [read, setRead] = useState({ fee, choice });
  // While nobody knows the fee, the last one is what was read.
  const shown = fee ?? read.fee;
  const isSameChoice = read.choice === choice;
  const hasLeapt = isSameChoice && safeNumber(shown).gt(safeNumber(read.fee).times(LEAP));
  if (!hasLeapt && (read.fee !== shown || !isSameChoice)) setRead({ fee: shown, choice });

  useEffect(() => {
    if (!hasLeapt) return;
    const timer = setTimeout(setRead, READING_MS, { fee: shown, choice });
    return () => clearTimeout(timer);
  }, [hasLeapt, shown, choice]);
  return !hasLeapt;
}
