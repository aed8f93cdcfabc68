/*
 * Checks which note `useWait` returns for a processing transaction, with outbox records of
 * different ages served by a mocked `tryReadWaiting`. The expected result is a reason with an end
 * time, the reason alone, or no note. Ages count back from one `now`, taken when the module loads.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { formatDateTime } from 'app/design-system/time/formatDateTime';
import * as outbox from '../../sending/outbox';
import { $activity } from '../ActivityRecord';
import { useWait } from './useWait';

const MINUTE = 60_000;
const now = Date.now();
const at = (time: number) => formatDateTime(time, 'HH:mm');

/**
 * `ageMs` counts from the user's agreement and `signedAgeMs` from the signature. They are equal
 * unless a case separates them.
 */
const agreed = (ageMs: number, signedAgeMs = ageMs) => ({
  signed: '0x1',
  confirmedAt: now - ageMs,
  waitsMs: 60 * MINUTE,
  blockTimestamp: Math.floor((now - signedAgeMs) / 1000),
});
const silence = 'No answer from the network yet.';
/**
 * The wait lasts 60 minutes from the agreement, so after 10 of them the end is 50 minutes away.
 */
const untilThen = `${silence} The wallet keeps trying until ${at(now + 50 * MINUTE)}: don't send it again.`;

test.each([
  ["its network hasn't responded to", agreed(10 * MINUTE), untilThen],
  [
    'its network refused, but may still accept',
    { ...agreed(10 * MINUTE), isRefused: true },
    untilThen.replace(silence, 'Not accepted by the network yet.'),
  ],
  [
    'its network accepted earlier and refuses now',
    { ...agreed(10 * MINUTE), takenAt: now - 5 * MINUTE, isRefused: true },
    untilThen.replace(silence, 'Not accepted by the network yet.'),
  ],
  ['is too old to be broadcast again', agreed(61 * MINUTE), silence],
  ['is no longer broadcast', { ...agreed(10 * MINUTE), signed: undefined, endedAt: now }, silence],
  ['has just been signed', agreed(0), undefined],
  [
    'has just been signed, ten minutes after the user agreed to it',
    agreed(10 * MINUTE, 0),
    undefined,
  ],
  ['its network has accepted', { ...agreed(10 * MINUTE), takenAt: now }, undefined],
])('the note about a transaction that %s', async (_which, { blockTimestamp, ...waiting }, told) => {
  const wire = { tx_hash: '0x1', chain_id: 2020, receipt_status: 'processing' } as const;
  const activity = {
    ...$activity.parse({ ...wire, block_info: { block_timestamp: blockTimestamp } }),
    ownerAddress: '0xa',
  };
  const read = jest.spyOn(outbox, 'tryReadWaiting').mockResolvedValue({ ...waiting, activity });
  const { result, unmount } = await renderHook(() => useWait(activity));
  // The hook starts with `undefined`, so the cases without a note need proof that the outbox was
  // read at all.
  await waitFor(() => expect(read).toHaveBeenCalled());
  await waitFor(() => expect(result.current).toBe(told));
  // Stops the repeated reads, which would otherwise run on into the next case.
  await unmount();
});
