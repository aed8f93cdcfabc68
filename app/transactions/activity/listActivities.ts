import type { ActivityRecord } from './ActivityRecord';
import type { ActivityPage } from './activitiesApi';
import { isPending, type LocalActivity } from './localActivitiesSlice';

/** A chain, and the custom network that replaces it, if any. */
type Place = Pick<LocalActivity, 'chainId' | 'customNetworkId'>;

const getTime = ({ blockInfo }: ActivityRecord) => blockInfo?.blockTimestamp ?? 0;

/** The newest comes first. Transactions in the same block have the same time, so their nonces decide. */
const byTime = (a: ActivityRecord, b: ActivityRecord): number =>
  getTime(b) - getTime(a) || (b.nonce ?? 0) - (a.nonce ?? 0);

/**
 * The activities of all pages, each of them once. If there is a new activity between two requests, a page repeats the
 * end of the page before.
 */
function listPages(pages: ActivityPage[]): ActivityRecord[] {
  const items = pages.flatMap(page => page.items);
  return [...new Map(items.map(activity => [activity.sigId, activity])).values()];
}

const moves = ({ tokenTransfers }: ActivityRecord, token: string): boolean =>
  tokenTransfers.some(({ tokenAddress }) => tokenAddress?.toLowerCase() === token.toLowerCase());

/**
 * The activities of an account on a chain, or those with one of its tokens. Transactions from this device that the
 * server doesn't list yet are inserted by their time. If one is older than all loaded pages, it appears when its page
 * is loaded.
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

/**
 * Sets the time of a pending activity to `time` if it is earlier: the device's clock may be slow, or the account may
 * have received something since. Pending activities come first, so "Yesterday" would otherwise stand above "Today".
 */
function putAfter(time: number, activity: ActivityRecord): ActivityRecord {
  if (getTime(activity) >= time) return activity;
  const blockInfo = { blockTimestamp: time, blockNumber: undefined, blockHash: undefined };
  return { ...activity, blockInfo };
}
