import { store } from 'app/core/store/access';

/** Fetches what can be swapped on a chain before the swap screen opens. */
export async function prefetchTokenList(chainId: number): Promise<void> {
  const { dexApi } = await import('./dexApi');
  await store.dispatch(
    dexApi.endpoints.dexTokenList.initiate({ chainId }, { subscribe: false, forceRefetch: true }),
  );
}
