import { store } from 'app/core/store/access';
import { selectHoldingsQuery } from '../holdingsQuery';
import type { FungibleToken } from './FungibleToken';
import { fungibleTokensApi } from './fungibleTokens';

/** One of the current account's coins and tokens, as far as its list is there. Asks nobody. */
export function findHeldToken(chainId: number, address: string): FungibleToken | undefined {
  const state = store.getState();
  const { data } = fungibleTokensApi.endpoints.fungibleTokens.select(selectHoldingsQuery(state))(
    state,
  );
  return data?.items.find(
    token => token.chainId === chainId && token.address === address.toLowerCase(),
  );
}
