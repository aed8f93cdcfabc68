import type { ActivityRecord } from './ActivityRecord';
import type { ActivityPage } from './activitiesApi';

const getTime = ({ blockInfo }: ActivityRecord) => blockInfo?.blockTimestamp ?? 0;

/**
 * What an account did on a chain: what the server lists, with the transactions of this device that it
 * doesn't list yet, each at its time. One that is older than all loaded pages waits for its page.
 */
export function listActivities(
  pages: ActivityPage[],
  local: ActivityRecord[],
  chainId: number,
): ActivityRecord[] {
  const list = pages.flatMap(({ items }) => items);
  const listed = new Set(list.map(({ sigId }) => sigId));
  const missing = local
    .filter(activity => activity.chainId === chainId && !listed.has(activity.sigId))
    .sort((a, b) => getTime(b) - getTime(a));
  for (const activity of missing) {
    const place = list.findIndex(other => getTime(other) < getTime(activity));
    if (place >= 0) list.splice(place, 0, activity);
    else if (!pages.at(-1)?.cursor) list.push(activity);
  }
  return list;
}
