import { isKnownChain } from 'app/chains/state/readChains';
import { store } from 'app/core/store/access';

/** Fetches what can be swapped on a chain before the swap screen opens. */
export async function prefetchTokenList(chainId: number): Promise<void> {
  // The server knows nothing of the user's own networks.
  if (!isKnownChain(chainId)) return;
  const { dexApi } = await import('./dexApi');
  await store.dispatch(
    dexApi.endpoints.dexTokenList.initiate({ chainId }, { subscribe: false, forceRefetch: true }),
  );
}
