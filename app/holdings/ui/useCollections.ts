import { useAppSelector } from 'app/core/store/hooks';
import type { Collection } from '../collections/Collection';
import { collectionsApi } from '../collections/collections';
import { selectHoldingsQuery } from '../holdingsQuery';
import { useIdReader } from './listedIds';

// The home tab polls the collections. These hooks only read the cache.

const { useQueryState } = collectionsApi.endpoints.collections;

/** A collection that the current account holds. `undefined` if the loaded list doesn't contain it. */
export function useCollection(sigId: string): Collection | undefined {
  const query = useAppSelector(selectHoldingsQuery);
  return useQueryState(query, {
    selectFromResult: ({ currentData }) => ({ collection: currentData?.entities[sigId] }),
  }).collection;
}

/** The IDs of the collections that pass the filter. The filter must be memoized. */
export function useCollectionIds(filter?: (collection: Collection) => boolean) {
  const query = useAppSelector(selectHoldingsQuery);
  return useQueryState(query, { selectFromResult: useIdReader(filter) });
}
