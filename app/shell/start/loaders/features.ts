import { selectActiveChainConfigs } from 'app/chains/state/selectChains';
import { store } from 'app/core/store/access';
import { portfolioMigrateAction } from 'app/features/main/portfolio/state/portfolioMigrateAction';
import { prefetchTokenList } from 'app/features/main/swap/state/prefetchTokenList';

export async function portfolioMigrate(): Promise<void> {
  await store.dispatch(portfolioMigrateAction());
}

export async function getDexTokens(): Promise<void> {
  const chains = selectActiveChainConfigs(store.getState());
  await Promise.all(chains.map(({ chainId }) => prefetchTokenList(chainId)));
}
