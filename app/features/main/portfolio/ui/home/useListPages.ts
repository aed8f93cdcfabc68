import { useFocusEffect } from '@react-navigation/native';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { useQueryStatePagination } from 'app/holdings/ui/useQueryStatePagination';
import { useCallback } from 'react';
import { type PartEvent, PortfolioPartEvents } from './portfolioPartEvents';

interface ListPages {
  pageSize: number;
  isLoading: boolean;
  more: PartEvent;
  reset: PartEvent;
}

/** The first pages of a list in the home tab. One more is added each time the user scrolls to the end of the tab. */
export function useListPages<Item>(
  list: Item[] | undefined,
  { pageSize, isLoading, more, reset }: ListPages,
) {
  const [shown, pages] = useQueryStatePagination(list, pageSize);
  // Always current: the end may be reached as soon as the first rows appear, before their effects have run.
  const showMore = useLatestHandler(() => {
    if (!isLoading) pages.next();
  });
  const startAgain = useLatestHandler(() => {
    if (!isLoading) pages.reset();
  });
  useFocusEffect(
    useCallback(() => {
      const ends = [
        PortfolioPartEvents.listen(more, showMore),
        PortfolioPartEvents.listen(reset, startAgain),
      ];
      return () => {
        for (const end of ends) end();
      };
    }, [more, reset, showMore, startAgain]),
  );
  return shown;
}
