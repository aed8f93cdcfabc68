import { useCurrentChainConfig } from 'app/chains/ui/useChainConfigs';
import { useAppSelector } from 'app/core/store/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { dateTime } from 'app/design-system/time/dateTime';
import { DateTimeFormat, formatDateTime } from 'app/design-system/time/formatDateTime';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useMemo } from 'react';
import type { ActivityRecord } from '../ActivityRecord';
import {
  activitiesApi,
  useActivitiesInfiniteQuery,
  useFungibleActivitiesInfiniteQuery,
} from '../activitiesApi';
import { listActivities, listPages } from '../listActivities';
import { getAccountLocalActivity } from '../localActivitiesSlice';

const PAGE_SIZE = 10;
const NO_CHAIN = -1;

const ALWAYS_FRESH = { refetchOnMountOrArgChange: true, refetchOnReconnect: true };

function useAccountList() {
  const owner = useOwnerAddress();
  const chainId = useCurrentChainConfig()?.chainId ?? NO_CHAIN;
  return useMemo(
    () => ({ addresses: [owner], chain_ids: [chainId], limit_per_chain: PAGE_SIZE }),
    [owner, chainId],
  );
}

/** The transactions of the current account that only this device knows yet. */
function useLocalActivities(): ActivityRecord[] {
  const owner = useOwnerAddress();
  const data = useAppSelector(
    state => getAccountLocalActivity(state.localActivities.items, owner)?.data,
  );
  return useMemo(() => Object.values(data ?? {}), [data]);
}

/** All that the current account did on the current chain, by day. */
export function usePaginatedActivitySections() {
  const list = useAccountList();
  const local = useLocalActivities();
  const { currentData, ...query } = useActivitiesInfiniteQuery(list, ALWAYS_FRESH);
  const sections = useMemo(() => {
    const [chainId = NO_CHAIN] = list.chain_ids;
    return groupByDay(listActivities(currentData?.pages ?? [], local, chainId));
  }, [list, local, currentData]);
  return { ...query, sections, isLoading: query.isFetching && !currentData };
}

/** The current account's transfers of one token, by day. */
export function usePaginatedFungibleActivitySections(chainId: number, tokenAddress: string) {
  const owner = useOwnerAddress();
  const list = useMemo(
    () => ({
      chain_id: chainId,
      token_address: tokenAddress,
      addresses: [owner],
      limit: PAGE_SIZE,
    }),
    [chainId, tokenAddress, owner],
  );
  const { currentData, ...query } = useFungibleActivitiesInfiniteQuery(list, ALWAYS_FRESH);
  const sections = useMemo(() => groupByDay(listPages(currentData?.pages ?? [])), [currentData]);
  return { ...query, sections, isLoading: query.isFetching && !currentData };
}

/** What is known of one activity, without asking for it: in the token's list, or in the account's. */
export function useActivity(
  sigId: string,
  token?: { chainId: number; tokenAddress: string },
): ActivityRecord | undefined {
  const list = useAccountList();
  const local = useLocalActivities().find(activity => activity.sigId === sigId);
  const select = ({ currentData }: { currentData?: { pages: Page[] } }) => ({
    listed: currentData?.pages.find(({ entities }) => entities[sigId])?.entities[sigId],
  });
  const { activities, fungibleActivities } = activitiesApi.endpoints;
  const ofAccount = activities.useInfiniteQueryState(list, { selectFromResult: select });
  const ofToken = fungibleActivities.useInfiniteQueryState(
    {
      chain_id: token?.chainId ?? NO_CHAIN,
      token_address: token?.tokenAddress ?? '',
      addresses: list.addresses,
    },
    { selectFromResult: select },
  );
  return token ? ofToken.listed : (ofAccount.listed ?? local);
}

type Page = { entities: Partial<Record<string, ActivityRecord>> };

export interface ActivitySection {
  title: string;
  data: ActivityRecord[];
}

/** Sections and what is in them keep the order of the list. */
function groupByDay(list: ActivityRecord[]): ActivitySection[] {
  const sections = new Map<string, ActivityRecord[]>();
  for (const activity of list) {
    const title = craftActivitySectionSeed(activity.blockInfo?.blockTimestamp);
    const data = sections.get(title);
    if (data) data.push(activity);
    else sections.set(title, [activity]);
  }
  return [...sections].map(([title, data]) => ({ title, data }));
}

/** The day of a time in seconds since the epoch, as lists name it. */
export function craftActivitySectionSeed(timestamp: number | undefined): string {
  const { today, yesterday, unknownDay } = appLabels.activity;
  if (timestamp === undefined) return unknownDay;
  const day = dateTime(timestamp * 1000);
  if (!day.isValid()) return unknownDay;
  if (day.isToday()) return today;
  return day.isYesterday()
    ? yesterday
    : formatDateTime(timestamp * 1000, DateTimeFormat.SHORT_DATE);
}
