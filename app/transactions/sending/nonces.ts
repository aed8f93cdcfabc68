import { timeSince } from 'kits/timeSince';
import {
  isUnderWay,
  type LocalActivity,
  type SentActivity,
} from '../activity/localActivitiesSlice';

/** Of the nodes behind one address, one may hear this much later than another of what was mined. */
const NODES_LAG_MS = 60_000;

/** Whether another transaction has to leave its nonce to this one. */
export const holdsNonce = (sent: LocalActivity): boolean =>
  isUnderWay(sent) ||
  (!sent.hasNeverLeft && sent.decidedAt !== undefined && timeSince(sent.decidedAt) < NODES_LAG_MS);

/**
 * The first nonce from `next` on that nothing from this device has. What was mined since may have had an old answer's,
 * or the one that was shown before the chain fell silent.
 */
export function findFreeNonce(next: number, sent: SentActivity[], { isOld = false } = {}): number {
  const isTaken = isOld ? ({ hasNeverLeft }: SentActivity) => !hasNeverLeft : holdsNonce;
  const taken = sent.filter(isTaken).map(({ nonce }) => nonce);
  let free = next;
  while (taken.includes(free)) free += 1;
  return free;
}

/**
 * Whether a transaction may leave whose chain expects `next`. One that comes too early would lie there until those
 * before it have come, maybe days later. One that comes too late could push out another device's, by a higher fee.
 */
export const isItsTurn = (nonce: number, next: number, isReplacement = false): boolean =>
  next === nonce || (isReplacement && next > nonce);

/** Whether the one before it never left. Nobody signs it anew: a site or a swap waits for just this one. */
export function isBehindGap({ nonce }: SentActivity, sent: SentActivity[]): boolean {
  const before = sent.filter(other => other.nonce === nonce - 1);
  return before.some(({ hasNeverLeft }) => hasNeverLeft) && !before.some(holdsNonce);
}
