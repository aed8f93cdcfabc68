import type { EntitySet } from 'app/core/api/entitySet';
import { selectExchangeRate } from 'app/core/rates/selectExchangeRate';
import { useAppSelector } from 'app/core/store/hooks';
import { useCallback, useMemo } from 'react';
import { selectHoldingsQuery } from '../holdingsQuery';
import type { FungibleToken } from '../tokens/FungibleToken';
import { fungibleTokensApi } from '../tokens/fungibleTokens';
import { inCurrency, sumTokens } from '../tokens/inCurrency';
import { isListedToken } from '../tokens/isListedToken';
import { isFirstLoad, useIdReader } from './listedIds';
import { useIgnoreTokenIds, useIsHideTinyAmount } from './usePortfolioState';

// The home tab polls the tokens. These hooks only read the cache, and re-render only when the data that they return
// changes.

const { useQueryState } = fungibleTokensApi.endpoints.fungibleTokens;

function useTokenSet() {
  const query = useAppSelector(selectHoldingsQuery);
  return useQueryState(query, {
    selectFromResult: state => ({
      set: state.currentData,
      error: state.error,
      isLoading: isFirstLoad(state),
    }),
  });
}

/** The current account's tokens, the most valuable first. `tokens` is `undefined` before the first response. */
export function useFungibleTokenList() {
  const { set, error, isLoading } = useTokenSet();
  const rate = useAppSelector(selectExchangeRate);
  const tokens = useMemo(() => set?.items.map(token => inCurrency(token, rate)), [set, rate]);
  return { tokens, error, isLoading };
}

/** The IDs of the tokens that pass the filter. The filter must be memoized. */
export function useFungibleTokenIds(filter?: (token: FungibleToken) => boolean) {
  const query = useAppSelector(selectHoldingsQuery);
  return useQueryState(query, { selectFromResult: useIdReader(filter) });
}

function useTokenOf(find: (set: EntitySet<FungibleToken>) => FungibleToken | undefined) {
  const query = useAppSelector(selectHoldingsQuery);
  const rate = useAppSelector(selectExchangeRate);
  const { token } = useQueryState(query, {
    selectFromResult: ({ currentData }) => ({ token: currentData && find(currentData) }),
  });
  return token && inCurrency(token, rate);
}

export const useFungibleToken = (sigId: string) => useTokenOf(({ entities }) => entities[sigId]);

/** The native coin or a token of a chain, if the account's list contains it. */
export const useHeldToken = (chainId: number, address: string) =>
  useTokenOf(({ items }) =>
    items.find(token => token.chainId === chainId && token.address === address),
  );

export const useNativeToken = (chainId: number) => useHeldToken(chainId, NativeTokenAddress);

/** Returns a memoized filter for the tokens that the portfolio lists. */
export function useCommonFungibleFilter() {
  const hiddenIds = useIgnoreTokenIds();
  const hidesTinyAmounts = useIsHideTinyAmount();
  return useCallback(
    (token: FungibleToken) => isListedToken(token, { hiddenIds, hidesTinyAmounts }),
    [hiddenIds, hidesTinyAmounts],
  );
}

/** The total value of the listed tokens in the display currency. `undefined` if it is unknown. */
export function useTotalCash() {
  const { set, isLoading } = useTokenSet();
  const rate = useAppSelector(selectExchangeRate);
  const isListed = useCommonFungibleFilter();
  const total = useMemo(
    () => set && sumTokens(set.items.filter(isListed), rate),
    [set, rate, isListed],
  );
  return { total, isLoading };
}
