import { useAppSelector } from 'app/core/store/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { useToday } from 'app/design-system/time/useToday';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useMemo } from 'react';
import { groupByVisitDay, type VisitDay } from '../../rules/groupByVisitDay';
import type { WebMetadata } from '../../rules/siteRecords';
import { standardizedUri } from '../../rules/uris';
import { retryFavicon } from '../../state/siteMetadata';

// Of the current account. Lists stay the same as long as nothing in them changes.

const NONE: WebMetadata[] = [];

const useFirst = (sites: WebMetadata[], count?: number) =>
  useMemo(() => (count ? sites.slice(0, count) : sites), [sites, count]);

/** All bookmarks, or the first ones. */
export function useAccountBookmarks(count?: number): WebMetadata[] {
  const owner = useOwnerAddress();
  const all = useAppSelector(({ browser }) => browser.bookmarks.entities[owner]?.data ?? NONE);
  return useFirst(all, count);
}

export function useIsBookmarkMarked(uri: string): boolean {
  const owner = useOwnerAddress();
  const id = standardizedUri(uri);
  return useAppSelector(
    ({ browser }) => browser.bookmarks.entities[owner]?.data.some(site => site.id === id) ?? false,
  );
}

/** The whole history, or the last visits: the latest comes first. */
export function useAccountHistories(count?: number): WebMetadata[] {
  const owner = useOwnerAddress();
  const all = useAppSelector(({ browser }) => browser.histories.entities[owner]?.data ?? NONE);
  return useFirst(all, count);
}

export function useAccountHistoriesGroupedByLatestVisitTime(): VisitDay[] {
  const sites = useAccountHistories();
  const today = useToday();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the titles are of the day that it is.
  return useMemo(() => groupByVisitDay(sites), [sites, today]);
}

/** What the site at this address has told of itself, with an icon. Nothing before it has. */
export function useWebMetadata(uri = ''): WebMetadata | undefined {
  const site = useAppSelector(({ browser }) => browser.metadata.entities[standardizedUri(uri)]);
  return useMemo(() => retryFavicon(site), [site]);
}

/** A site of a list with a name, and with a logo if there is any: what it lacks is taken from the site's own word. */
export function useMetadataWrapper(site: WebMetadata): WebMetadata & { name: string } {
  const told = useWebMetadata(site.id);
  return {
    ...site,
    name: site.name || told?.name || appLabels.browser.untitled,
    logoUrl: site.logoUrl || told?.logoUrl,
  };
}
