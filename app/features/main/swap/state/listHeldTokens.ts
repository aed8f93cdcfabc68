import { selectHoldingsQuery } from 'app/holdings/holdingsQuery';
import { fungibleTokensApi } from 'app/holdings/tokens/fungibleTokens';
import type { RootState } from 'app/shell/store/store';

/** The list begins with what is worth most, and each token makes a swap's trial longer. */
const MOST = 100;

/** The addresses of the tokens that the current account holds on a chain. */
export function listHeldTokens(state: RootState, chainId: number): string[] {
  const select = fungibleTokensApi.endpoints.fungibleTokens.select(selectHoldingsQuery(state));
  const held = select(state).data?.items ?? [];
  return held
    .filter(token => token.chainId === chainId && !token.isNative && Number(token.rawBalance) > 0)
    .slice(0, MOST)
    .map(({ address }) => address);
}
