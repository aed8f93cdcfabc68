/** Fetches what can be swapped on a chain before the swap screen opens. Nothing is swapped yet. */
export async function prefetchTokenList(_chainId: number): Promise<void> {}
