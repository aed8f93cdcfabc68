import { store } from 'app/core/store/access';
import type { RootState } from 'app/shell/store/store';
import { selectHoldingsQuery } from '../holdingsQuery';
import type { FungibleToken } from './FungibleToken';
import { fungibleTokensApi } from './fungibleTokens';

const readList = (state: RootState) =>
  fungibleTokensApi.endpoints.fungibleTokens.select(selectHoldingsQuery(state))(state).data;

/** Whether the current account's list is there. It comes a moment after the wallet has opened. */
export const areTokensListed = (state: RootState): boolean => readList(state) !== undefined;

/** One of the current account's coins and tokens, as far as its list is there. Asks nobody. */
export const findHeldToken = (chainId: number, address: string): FungibleToken | undefined =>
  readList(store.getState())?.items.find(
    token => token.chainId === chainId && token.address === address.toLowerCase(),
  );
