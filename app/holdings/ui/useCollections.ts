import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { useCallback } from 'react';
import type { Collection } from '../collections/Collection';
import { collectionsApi, reloadCollections } from '../collections/collections';
import { selectHoldingsQuery } from '../holdingsQuery';
import { isFirstLoad, useIdSelector } from './listedIds';
import { useFungiblesReload } from './useTokens';

// As with the tokens, only the reload asks for something itself.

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
  const selectIds = useIdSelector(filter);
  return useQueryState(query, {
    selectFromResult: state => ({
      ids: selectIds(state.currentData),
      error: state.error,
      isLoading: isFirstLoad(state),
    }),
  });
}

/** Asks for the collections anew, and tells what fails. */
export function useCollectionsReload() {
  const dispatch = useAppDispatch();
  return useCallback(() => dispatch(reloadCollections()), [dispatch]);
}

/** Asks for all that is named at once. It never rejects. */
export function usePortfolioReload(kinds: ('fungibles' | 'collections')[]) {
  const reloads = { fungibles: useFungiblesReload(), collections: useCollectionsReload() };
  return async () => {
    try {
      await Promise.all(kinds.map(kind => reloads[kind]()));
    } catch (error) {
      Log.error('Failed to reload portfolio', error);
    }
  };
}
