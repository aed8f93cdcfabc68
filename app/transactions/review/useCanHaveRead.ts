import { safeNumber } from 'app/amounts/safeNumber';
import { useEffect, useState } from 'react';
import type { CustomParams } from '../fees/feeData';

const READING_MS = 1000;
/** Fees move a little all the time. */
const LEAP = 1.5;
const NO_CHOICE: CustomParams = {};

/**
 * Whether a person can have read what a press would agree to. Nobody has while the review opens: its button
 * lies where the one before it was, which may get a second tap. Nor when a warning has just come, or the fee
 * has leapt up, unless by the person's own choice.
 */
export function useCanHaveRead(fee?: string, choice = NO_CHOICE, warning?: string): boolean {
  /** Nothing while the review opens. */
  const [readWarning, setReadWarning] = useState<string | undefined | null>(null);
  useEffect(() => {
    const timer = setTimeout(setReadWarning, READING_MS, warning);
    return () => clearTimeout(timer);
  }, [warning]);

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
  return readWarning === warning && !hasLeapt;
}
