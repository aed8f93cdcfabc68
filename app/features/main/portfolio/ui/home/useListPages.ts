import { useFocusEffect } from '@react-navigation/native';
import { useQueryStatePagination } from 'app/holdings/ui/useQueryStatePagination';
import { useCallback } from 'react';
import { type PartEvent, PortfolioPartEvents } from './portfolioPartEvents';

interface ListPages {
  pageSize: number;
  isLoading: boolean;
  more: PartEvent;
  reset: PartEvent;
}

/** The beginning of a list in the home tab. It grows each time the tab, which scrolls it, reaches its end. */
export function useListPages<Item>(
  list: Item[] | undefined,
  { pageSize, isLoading, more, reset }: ListPages,
) {
  const [shown, pages] = useQueryStatePagination(list, pageSize);
  const { next, reset: startAgain } = pages;
  useFocusEffect(
    useCallback(() => {
      if (isLoading) return undefined;
      const ends = [
        PortfolioPartEvents.listen(more, next),
        PortfolioPartEvents.listen(reset, startAgain),
      ];
      return () => {
        for (const end of ends) end();
      };
    }, [isLoading, more, next, reset, startAgain]),
  );
  return shown;
}
