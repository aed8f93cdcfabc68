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

// Screens read what the home tab keeps asking for, and are drawn again only when what they show changes.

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

/** The current account's tokens, the most valuable first; none before the first answer. */
export function useFungibleTokenList() {
  const { set, error, isLoading } = useTokenSet();
  const rate = useAppSelector(selectExchangeRate);
  const tokens = useMemo(() => set?.items.map(token => inCurrency(token, rate)), [set, rate]);
  return { tokens, error, isLoading };
}

/** Their ids, of those that pass the filter. Give a filter that stays the same function. */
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

/** One of them. */
export const useFungibleToken = (sigId: string) => useTokenOf(({ entities }) => entities[sigId]);

/** A chain's own coin or one of its tokens, as far as the account's list knows it. */
export const useHeldToken = (chainId: number, address: string) =>
  useTokenOf(({ items }) =>
    items.find(token => token.chainId === chainId && token.address === address),
  );

export const useNativeToken = (chainId: number) => useHeldToken(chainId, NativeTokenAddress);

/** Tells whether the portfolio lists a token. It stays the same function until a choice changes. */
export function useCommonFungibleFilter() {
  const hiddenIds = useIgnoreTokenIds();
  const hidesTinyAmounts = useIsHideTinyAmount();
  return useCallback(
    (token: FungibleToken) => isListedToken(token, { hiddenIds, hidesTinyAmounts }),
    [hiddenIds, hidesTinyAmounts],
  );
}

/** What the listed tokens are worth together in the display currency. Nothing while nobody can tell. */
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
