import { useAppSelector } from 'app/core/store/hooks';
import type { Collection } from '../collections/Collection';
import { collectionsApi } from '../collections/collections';
import { selectHoldingsQuery } from '../holdingsQuery';
import { useIdReader } from './listedIds';

// As with the tokens, the home tab keeps asking, and screens read what is there.

const { useQueryState } = collectionsApi.endpoints.collections;

/** One of the account's collections. */
export function useCollection(sigId: string): Collection | undefined {
  const query = useAppSelector(selectHoldingsQuery);
  return useQueryState(query, {
    selectFromResult: ({ currentData }) => ({ collection: currentData?.entities[sigId] }),
  }).collection;
}

/** The ids of those that pass the filter. Give a filter that stays the same function. */
export function useCollectionIds(filter?: (collection: Collection) => boolean) {
  const query = useAppSelector(selectHoldingsQuery);
  return useQueryState(query, { selectFromResult: useIdReader(filter) });
}
