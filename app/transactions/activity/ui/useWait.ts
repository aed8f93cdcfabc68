import appLabels from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import { DateTimeFormat, formatDateTime } from 'app/design-system/time/formatDateTime';
import { SLOW_NETWORK_MS } from 'app/design-system/time/waiting';
import { timeSince } from 'kits/timeSince';
import { useEffect, useState } from 'react';
import { isInTime, tryReadWaiting, type WaitingTransaction } from '../../sending/outbox';
import { isPending, type LocalActivity } from '../localActivitiesSlice';

const label = appLabels.activity;

const LOOK_PAUSE_MS = 1000;

/**
 * Returns a note if the network hasn't accepted a pending transaction within a few seconds, such as "No answer from the
 * network yet." Returns `undefined` for all other transactions.
 */
export function useWait(activity: LocalActivity): string | undefined {
  const [wait, setWait] = useState<string>();
  const isOpen = isPending(activity);
  const { sigId, ownerAddress } = activity;
  // biome-ignore lint/correctness/useExhaustiveDependencies: `sigId` and `ownerAddress` identify the activity.
  useEffect(() => {
    if (!isOpen) return undefined;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isWanted = true;
    const look = async () => {
      const waiting = await tryReadWaiting(activity);
      if (!isWanted) return;
      setWait(waiting && describeWait(waiting));
      // Look again: the network may accept the transaction, or drop it later.
      if (waiting) timer = setTimeout(look, LOOK_PAUSE_MS);
    };
    void look();
    return () => {
      isWanted = false;
      clearTimeout(timer);
      setWait(undefined);
    };
  }, [isOpen, sigId, ownerAddress]);
  return wait;
}

function describeWait(waiting: WaitingTransaction): string | undefined {
  const { signed, confirmedAt, waitsMs, activity, takenAt, isRefused } = waiting;
  if (takenAt && !isRefused) return undefined;
  // The wait starts with the signature. `confirmedAt` may be minutes earlier: a swap may need an approval first.
  //
  // In the outbox's copy of the record, `blockTimestamp` is the time of the signature, rounded down to whole seconds.
  // So one is added.
  const signedAt = ((activity?.blockInfo?.blockTimestamp ?? 0) + 1) * 1000;
  if (timeSince(signedAt) < SLOW_NETWORK_MS) return undefined;
  const reason = isRefused ? label.notTaken : label.noAnswer;
  if (!signed || !isInTime(waiting)) return reason;
  const end = formatDateTime(confirmedAt + waitsMs, DateTimeFormat.TIME_WITHOUT_SECOND);
  return `${reason} ${formatString(label.keepsTrying, end)}`;
}
