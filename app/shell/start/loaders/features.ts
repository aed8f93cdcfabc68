/*
 * Awaits the migration of the portfolio in one loader, and prefetches the token lists of the
 * active networks in the other.
 */
import { selectActiveChainConfigs } from 'app/chains/state/selectChains';
import { store } from 'app/core/store/access';
import { prefetchTokenList } from 'app/features/main/swap/state/prefetchTokenList';
import { portfolioMigrateAction } from 'app/holdings/portfolioMigrateAction';

export async function portfolioMigrate(): Promise<void> {
  await store.dispatch(portfolioMigrateAction());
}

export async function getDexTokens(): Promise<void> {
  const chains = selectActiveChainConfigs(store.getState());
  // The lists load in parallel. The first failure rejects the whole loader.
  await Promise.all(chains.map(({ chainId }) => prefetchTokenList(chainId)));
}
