import { store } from 'app/core/store/access';
import { reloadCollections } from 'app/holdings/collections/collections';
import { reloadFungibleTokens } from 'app/holdings/tokens/fungibleTokens';

/** What a transaction moved is seen at once, in the list of whichever account is open. */
export function renewHoldings(): void {
  if (!store.getState().auth.currentAccount) return;
  Promise.all([
    store.dispatch(reloadFungibleTokens({ refetch: false })),
    store.dispatch(reloadCollections({ refetch: false })),
  ]).catch(error => Log.error('renewHoldings', error));
}
