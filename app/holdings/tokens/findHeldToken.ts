import { store } from 'app/core/store/access';
import type { RootState } from 'app/shell/store/store';
import { selectHoldingsQuery } from '../holdingsQuery';
import type { FungibleToken } from './FungibleToken';
import { fungibleTokensApi } from './fungibleTokens';

const readList = (state: RootState) =>
  fungibleTokensApi.endpoints.fungibleTokens.select(selectHoldingsQuery(state))(state).data;

/** Whether the current account's list has loaded. That takes a moment after the wallet opens. */
export const areTokensListed = (state: RootState): boolean => readList(state) !== undefined;

/** A coin or token from the current account's list. Reads only the cache. */
export const findHeldToken = (chainId: number, address: string): FungibleToken | undefined =>
  readList(store.getState())?.items.find(
    token => token.chainId === chainId && token.address === address.toLowerCase(),
  );
