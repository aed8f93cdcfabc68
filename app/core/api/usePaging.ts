import { useEffect, useState } from 'react';

/** The state of a list that a server gives page by page. */
export interface Paging {
  /** Nothing of the server's list is there yet. */
  isLoading: boolean;
  isLoadingMore: boolean;
  isError: boolean;
  /** Asks for the next page, if there is one. */
  loadMore: () => void;
  /** Asks again for what failed. */
  retry: () => void;
  /** Asks for the newest page. The others follow when they are scrolled to. */
  refresh: () => Promise<void>;
}

/**
 * Shortens a cached list when its screen closes. Whoever opens it again begins at the top, and every page that is
 * still there would be asked for anew, one after the other.
 */
export function keepFirstPage(list: { pages: unknown[]; pageParams: unknown[] }): void {
  list.pages.splice(1);
  list.pageParams.splice(1);
}

interface PagedQuery {
  currentData?: unknown;
  /** It isn't asked for. */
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
  // The end may be reached while the list is being refreshed, which keeps the next page waiting.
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
    // A list also says that its end is reached when the sign of a page, or of its loss, comes below it.
    loadMore: () => setWantsMore(hasNextPage && !query.isFetchingNextPage && !query.isError),
    retry: () => void (query.isFetchNextPageError ? fetchNextPage() : refetch()),
    refresh: async () => {
      if (!query.isUninitialized) await refetch({ refetchCachedPages: false });
    },
  };
}
