import { useEffect, useState } from 'react';

/** The state of a list that a server returns page by page. */
export interface Paging {
  /** Whether the first page is being loaded and nothing can be shown yet. */
  isLoading: boolean;
  isLoadingMore: boolean;
  isError: boolean;
  /** Fetches the next page, if there is one. */
  loadMore: () => void;
  /** Fetches again what has failed. */
  retry: () => void;
  /** Refetches only the first page. The others are fetched again when the user scrolls to them. */
  refresh: () => Promise<void>;
}

/**
 * Drops all pages but the first from a cached list when its screen closes. The screen opens again at the top of the
 * list, and all cached pages would be refetched then, one after the other.
 */
export function keepFirstPage(list: { pages: unknown[]; pageParams: unknown[] }): void {
  list.pages.splice(1);
  list.pageParams.splice(1);
}

interface PagedQuery {
  currentData?: unknown;
  /** True if the query is skipped. */
  isUninitialized: boolean;
  isFetching: boolean;
  isFetchingNextPage: boolean;
  isError: boolean;
  isFetchNextPageError: boolean;
  hasNextPage: boolean;
  fetchNextPage: () => unknown;
  refetch: (options?: { refetchCachedPages: boolean }) => PromiseLike<unknown>;
}

export function usePaging(query: PagedQuery): Paging {
  const { isFetching, hasNextPage, fetchNextPage, refetch } = query;
  // If the user reaches the end while the list is being refreshed, the next page is fetched after that.
  const [wantsMore, setWantsMore] = useState(false);
  useEffect(() => {
    if (!wantsMore || isFetching) return;
    setWantsMore(false);
    if (hasNextPage) fetchNextPage();
  }, [wantsMore, isFetching, hasNextPage, fetchNextPage]);
  return {
    isLoading: isFetching && !query.currentData,
    isLoadingMore: query.isFetchingNextPage,
    isError: query.isError,
    // A list calls this again when a loading indicator or an error appears below it. That must not fetch another page.
    loadMore: () => setWantsMore(hasNextPage && !query.isFetchingNextPage && !query.isError),
    retry: () => void (query.isFetchNextPageError ? fetchNextPage() : refetch()),
    refresh: async () => {
      if (!query.isUninitialized) await refetch({ refetchCachedPages: false });
    },
  };
}
