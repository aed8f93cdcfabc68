/*
 * Supplies the current account's activities by day, for the current chain or for one token, and
 * looks up single activities in what is already cached. Both list hooks fetch pages, combine them
 * with this device's records through `listActivities` and group the result under day titles. The
 * query arguments identify a cached list, so `useActivity` builds its own with the same two hooks.
 * When a list is left, its cached pages go through `keepFirstPage`.
 */
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { selectCustomNetwork } from 'app/chains/state/selectChains';
import { useCurrentChainConfig, useIsKnownChain } from 'app/chains/ui/useChainConfigs';
import { selectItemFromInfiniteEntitySet } from 'app/core/api/entitySet';
import { keepFirstPage, type Paging, usePaging } from 'app/core/api/usePaging';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { type Section, toSections } from 'app/design-system/list/toSections';
import { dateTime } from 'app/design-system/time/dateTime';
import { DateTimeFormat, formatDateTime } from 'app/design-system/time/formatDateTime';
import { useToday } from 'app/design-system/time/useToday';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useEffect, useMemo } from 'react';
import type { ActivityRecord } from '../ActivityRecord';
import {
  type ActivityPage,
  activitiesApi,
  useActivitiesInfiniteQuery,
  useFungibleActivitiesInfiniteQuery,
} from '../activitiesApi';
import { listActivities } from '../listActivities';
import { getAccountLocalActivity, type LocalActivity } from '../localActivitiesSlice';

const { updateQueryData } = activitiesApi.util;
const PAGE_SIZE = 10;
/**
 * Fills the arguments when there is no chain, since the hooks must run on each render. Whether
 * anything is fetched is decided separately, by `useIsKnownChain`.
 */
const NO_CHAIN = -1;

/**
 * By default, RTK Query serves a cached list without a new request. The first option asks again
 * when a screen mounts or its arguments change.
 */
const ALWAYS_FRESH = { refetchOnMountOrArgChange: true, refetchOnReconnect: true };

/**
 * The object must keep its identity between renders: the cleanup effect of the list depends on it,
 * and with a new object each time it would cut back the cache after each render.
 */
function useAccountList() {
  const owner = useOwnerAddress();
  const chainId = useCurrentChainConfig()?.chainId ?? NO_CHAIN;
  return useMemo(
    () => ({ addresses: [owner], chain_ids: [chainId], limit_per_chain: PAGE_SIZE }),
    [owner, chainId],
  );
}

/**
 * The defaults let `useActivity` call this hook without a token, because hooks can't be skipped.
 */
function useTokenList(chainId = NO_CHAIN, tokenAddress = '') {
  const owner = useOwnerAddress();
  return useMemo(
    () => ({
      chain_id: chainId,
      token_address: tokenAddress,
      addresses: [owner],
      limit: PAGE_SIZE,
    }),
    [chainId, tokenAddress, owner],
  );
}

/** This device's own records of the current account's transactions. */
function useLocalActivities(): LocalActivity[] {
  const owner = useOwnerAddress();
  // Selects the stored object and leaves `Object.values` to `useMemo`. An array made in the
  // selector would be new on each run and cause needless renders.
  const data = useAppSelector(
    state => getAccountLocalActivity(state.localActivities.items, owner)?.data,
  );
  return useMemo(() => Object.values(data ?? {}), [data]);
}

/** The chain, and the current network if it is a custom one that replaces this chain. */
function usePlace(chainId: number) {
  const custom = useAppSelector(state => selectCustomNetwork(state, chainId));
  const customNetworkId = custom && getChainConfigId(custom);
  // Depends on the two ids rather than on `custom`, so a change to the network's other settings
  // doesn't rebuild the list while its id stays the same.
  return useMemo(() => ({ chainId, customNetworkId }), [chainId, customNetworkId]);
}

/** The current account's activities on the current chain, by day. */
export function usePaginatedActivitySections(): ActivityList {
  const list = useAccountList();
  const [chainId = NO_CHAIN] = list.chain_ids;
  const place = usePlace(chainId);
  const local = useLocalActivities();
  const skip = !useIsKnownChain(chainId);
  const query = useActivitiesInfiniteQuery(list, { ...ALWAYS_FRESH, skip });
  const dispatch = useAppDispatch();
  // Does nothing on mount. The cleanup runs on unmount and when `list` changes, still with the old
  // `list`, so it trims the account or chain that is being left. RTK Query refetches all cached
  // pages of an infinite query, so the pages kept here set the cost of the next visit.
  useEffect(
    () => () => void dispatch(updateQueryData('activities', list, keepFirstPage)),
    [dispatch, list],
  );
  // Unlike `data`, `currentData` is `undefined` while new arguments load, so the rows of the
  // previous account or chain don't linger. The local records are still passed on.
  const pages = query.currentData?.pages;
  const activities = useMemo(
    () => listActivities(pages ?? [], local, place),
    [place, local, pages],
  );
  return { ...usePaging(query), sections: useSections(activities) };
}

/** The current account's transfers of one token, by day. */
export function usePaginatedFungibleActivitySections(
  chainId: number,
  tokenAddress: string,
): ActivityList {
  const place = usePlace(chainId);
  const skip = !useIsKnownChain(chainId);
  const list = useTokenList(chainId, tokenAddress);
  const query = useFungibleActivitiesInfiniteQuery(list, { ...ALWAYS_FRESH, skip });
  const dispatch = useAppDispatch();
  useEffect(
    () => () => void dispatch(updateQueryData('fungibleActivities', list, keepFirstPage)),
    [dispatch, list],
  );
  const local = useLocalActivities();
  const pages = query.currentData?.pages;
  const activities = useMemo(
    () => listActivities(pages ?? [], local, place, tokenAddress),
    [place, tokenAddress, local, pages],
  );
  return { ...usePaging(query), sections: useSections(activities) };
}

export interface ActivityList extends Paging {
  sections: ActivitySection[];
}

/**
 * Finds one activity in the cached list of the token or the account, or else in this device's records. Fetches nothing.
 */
export function useActivity(
  sigId: string,
  token?: { chainId: number; tokenAddress: string },
): LocalActivity | undefined {
  // Reduces the query state to the item found, so changes elsewhere in the list cause no render
  // through this query.
  const selectFromResult = ({ currentData }: { currentData?: { pages: ActivityPage[] } }) => ({
    listed: selectItemFromInfiniteEntitySet(sigId, currentData?.pages ?? []),
  });
  const { activities, fungibleActivities } = activitiesApi.endpoints;
  // Both caches are read each time, with or without a token, to keep the order of hooks fixed. The
  // last line chooses between them.
  const ofAccount = activities.useInfiniteQueryState(useAccountList(), { selectFromResult });
  const ofToken = fungibleActivities.useInfiniteQueryState(
    useTokenList(token?.chainId, token?.tokenAddress),
    { selectFromResult },
  );
  const local = useLocalActivities().find(activity => activity.sigId === sigId);
  // The listed copy takes precedence over the local one. With a `token`, the account's list isn't
  // consulted, even if the token's list lacks the activity.
  return (token ? ofToken : ofAccount).listed ?? local;
}

export type ActivitySection = Section<ActivityRecord>;

function useSections(activities: ActivityRecord[]): ActivitySection[] {
  const today = useToday();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the titles depend on the present day.
  return useMemo(
    () =>
      toSections(activities, ({ blockInfo }) =>
        craftActivitySectionSeed(blockInfo?.blockTimestamp),
      ),
    [activities, today],
  );
}

/** The title for a day in a list, such as "Today". `timestamp` is in seconds since the epoch. */
export function craftActivitySectionSeed(timestamp: number | undefined): string {
  const { today, yesterday, unknownDay } = appLabels.activity;
  // Absent and invalid timestamps share one title. A timestamp of 0 isn't absent: it is dated like
  // any other.
  if (timestamp === undefined) return unknownDay;
  const day = dateTime(timestamp * 1000);
  if (!day.isValid()) return unknownDay;
  if (day.isToday()) return today;
  return day.isYesterday()
    ? yesterday
    : formatDateTime(timestamp * 1000, DateTimeFormat.SHORT_DATE);
}
