import { isKnownChain } from 'app/chains/state/readChains';
import { store } from 'app/core/store/access';

/** Fetches the list of tokens that can be swapped on a chain, before the swap screen opens. */
export async function prefetchTokenList(chainId: number): Promise<void> {
  // The server must not learn the chain IDs of custom networks.
  if (!isKnownChain(chainId)) return;
  const { dexApi } = await import('./dexApi');
  await store.dispatch(
    dexApi.endpoints.dexTokenList.initiate({ chainId }, { subscribe: false, forceRefetch: true }),
  );
}
