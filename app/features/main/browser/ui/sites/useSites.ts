import { useAppSelector } from 'app/core/store/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { useToday } from 'app/design-system/time/useToday';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useMemo } from 'react';
import { groupByVisitDay, type VisitDay } from '../../rules/groupByVisitDay';
import type { WebMetadata } from '../../rules/siteRecords';
import { standardizedUri } from '../../rules/uris';
import { retryFavicon } from '../../state/siteMetadata';

// These hooks read the lists of the current account. They return the same array until the list changes.

const NONE: WebMetadata[] = [];

const useFirst = (sites: WebMetadata[], count?: number) =>
  useMemo(() => (count ? sites.slice(0, count) : sites), [sites, count]);

/** All bookmarks, or the first `count`. */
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

/** The whole history, or the last `count` sites. The latest comes first. */
export function useAccountHistories(count?: number): WebMetadata[] {
  const owner = useOwnerAddress();
  const all = useAppSelector(({ browser }) => browser.histories.entities[owner]?.data ?? NONE);
  return useFirst(all, count);
}

export function useAccountHistoriesGroupedByLatestVisitTime(): VisitDay[] {
  const sites = useAccountHistories();
  const today = useToday();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the titles depend on the day.
  return useMemo(() => groupByVisitDay(sites), [sites, today]);
}

/** The metadata that the site at this URL has posted, with an icon. `undefined` if it has posted none. */
export function useWebMetadata(uri = ''): WebMetadata | undefined {
  const site = useAppSelector(({ browser }) => browser.metadata.entities[standardizedUri(uri)]);
  return useMemo(() => retryFavicon(site), [site]);
}

/**
 * Adds the missing name or logo to a site of a list, from the metadata that the site has posted. A site without any
 * name is "untitled".
 */
export function useMetadataWrapper(site: WebMetadata): WebMetadata & { name: string } {
  const told = useWebMetadata(site.id);
  return {
    ...site,
    name: site.name || told?.name || appLabels.browser.untitled,
    logoUrl: site.logoUrl || told?.logoUrl,
  };
}
