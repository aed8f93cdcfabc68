import { useAppDispatch } from 'app/core/store/hooks';
import { useCallback } from 'react';
import { reloadCollections } from '../collections/collections';
import { reloadFungibleTokens } from '../tokens/fungibleTokens';

/** Returns a function that refetches the tokens and shows failures. */
export function useFungiblesReload() {
  const dispatch = useAppDispatch();
  return useCallback(() => dispatch(reloadFungibleTokens()), [dispatch]);
}

/** Returns a function that refetches the collections and shows failures. */
export function useCollectionsReload() {
  const dispatch = useAppDispatch();
  return useCallback(() => dispatch(reloadCollections()), [dispatch]);
}

/** Returns a function that reloads all given kinds in parallel. It never rejects. */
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
