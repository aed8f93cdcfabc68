import { useAppDispatch } from 'app/core/store/hooks';
import { useCallback } from 'react';
import { reloadCollections } from '../collections/collections';
import { reloadFungibleTokens } from '../tokens/fungibleTokens';

/** Asks for the tokens anew, and tells what fails. */
export function useFungiblesReload() {
  const dispatch = useAppDispatch();
  return useCallback(() => dispatch(reloadFungibleTokens()), [dispatch]);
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
