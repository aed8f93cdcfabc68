import { store } from 'app/core/store/access';
import { reloadCollections } from 'app/holdings/collections/collections';
import { reloadFungibleTokens } from 'app/holdings/tokens/fungibleTokens';

/** Reloads the assets of the current account, so that the changes by a transaction are visible at once. */
export function renewHoldings(): void {
  if (!store.getState().auth.currentAccount) return;
  Promise.all([
    store.dispatch(reloadFungibleTokens({ refetch: false })),
    store.dispatch(reloadCollections({ refetch: false })),
  ]).catch(error => Log.error('renewHoldings', error));
}
