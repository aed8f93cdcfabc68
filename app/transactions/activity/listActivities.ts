import type { ActivityRecord } from './ActivityRecord';
import type { ActivityPage } from './activitiesApi';
import { isPending, type LocalActivity } from './localActivitiesSlice';

/** A chain, and the network of the user's own that stands for it. */
type Place = Pick<LocalActivity, 'chainId' | 'customNetworkId'>;

const getTime = ({ blockInfo }: ActivityRecord) => blockInfo?.blockTimestamp ?? 0;

/** The newest first. A block has one time, and the nonce tells what came later in it. */
const byTime = (a: ActivityRecord, b: ActivityRecord): number =>
  getTime(b) - getTime(a) || (b.nonce ?? 0) - (a.nonce ?? 0);

/** What the server lists. A page repeats the end of the one before when something new came in between. */
function listPages(pages: ActivityPage[]): ActivityRecord[] {
  const items = pages.flatMap(page => page.items);
  return [...new Map(items.map(activity => [activity.sigId, activity])).values()];
}

const moves = ({ tokenTransfers }: ActivityRecord, token: string): boolean =>
  tokenTransfers.some(({ tokenAddress }) => tokenAddress?.toLowerCase() === token.toLowerCase());

/**
 * What an account did on a chain, or with one token of it: what the server lists, with the transactions of
 * this device that it doesn't list yet, each at its time. One that is older than all loaded pages waits for
 * its page.
 */
export function listActivities(
  pages: ActivityPage[],
  local: LocalActivity[],
  { chainId, customNetworkId }: Place,
  token?: string,
): ActivityRecord[] {
  const list = listPages(pages);
  const listed = new Set(list.map(({ sigId }) => sigId));
  const missing = local
    .filter(activity => activity.chainId === chainId && !listed.has(activity.sigId))
    .filter(activity => activity.customNetworkId === customNetworkId)
    .filter(activity => token === undefined || moves(activity, token))
    .sort(byTime);
  for (const activity of missing.filter(other => !isPending(other))) {
    const place = list.findIndex(other => byTime(activity, other) < 0);
    if (place >= 0) list.splice(place, 0, activity);
    else if (!pages.at(-1)?.cursor) list.push(activity);
  }
  const newest = list[0] ? getTime(list[0]) : 0;
  return [...missing.filter(isPending).map(activity => putAfter(newest, activity)), ...list];
}

/** What isn't mined yet comes after all that is, also when the device's clock is slow. */
function putAfter(time: number, activity: ActivityRecord): ActivityRecord {
  if (getTime(activity) >= time) return activity;
  const blockInfo = { blockTimestamp: time, blockNumber: undefined, blockHash: undefined };
  return { ...activity, blockInfo };
}
