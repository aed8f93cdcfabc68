import { Sig } from 'app/chains/Sig';
import { useChainConfigByChainId } from 'app/chains/ui/useChainConfigs';
import { selectExchangeRate } from 'app/core/rates/selectExchangeRate';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { BigNumber } from 'bignumber.js';
import { useCallback, useMemo } from 'react';
import { selectHoldingsQuery } from '../holdingsQuery';
import { type FungibleToken, inCurrency } from '../tokens/FungibleToken';
import { fungibleTokensApi } from '../tokens/fungibleTokens';
import { isListedToken } from '../tokens/isListedToken';
import { useIgnoreTokenIds, useIsHideTinyAmount } from './usePortfolioState';

// Screens read what the home tab keeps asking for. Only the reload asks for something itself.

const { useQueryState, initiate } = fungibleTokensApi.endpoints.fungibleTokens;

function useTokenSet() {
  const query = useAppSelector(selectHoldingsQuery);
  const { currentData, error, isFetching, isUninitialized } = useQueryState(query);
  return { set: currentData, error, isLoading: !currentData && (isUninitialized || isFetching) };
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
  const { set, error, isLoading } = useTokenSet();
  const ids = useMemo(
    () => (filter ? set?.items.filter(filter).map(({ sigId }) => sigId) : set?.ids),
    [set, filter],
  );
  return { ids, error, isLoading };
}

/** One of them. Whoever shows it is drawn again only when this token changes. */
export function useFungibleToken(sigId: string | undefined): FungibleToken | undefined {
  const query = useAppSelector(selectHoldingsQuery);
  const rate = useAppSelector(selectExchangeRate);
  const { token } = useQueryState(query, {
    selectFromResult: ({ currentData }) => ({ token: currentData?.entities[sigId ?? ''] }),
  });
  return token && inCurrency(token, rate);
}

/** The chain's own coin, as far as the account's list knows it. */
export function useNativeToken(chainId: number): FungibleToken | undefined {
  const config = useChainConfigByChainId(chainId);
  return useFungibleToken(config && Sig.craft(chainId, NativeTokenAddress));
}

/** Tells whether the portfolio lists a token. It stays the same function until a choice changes. */
export function useCommonFungibleFilter() {
  const hiddenIds = useIgnoreTokenIds();
  const hidesTinyAmounts = useIsHideTinyAmount();
  return useCallback(
    (token: FungibleToken) => isListedToken(token, { hiddenIds, hidesTinyAmounts }),
    [hiddenIds, hidesTinyAmounts],
  );
}

/**
 * What the listed tokens are worth together in the display currency, without those of test networks.
 * Nothing while nobody can tell.
 */
export function useTotalCash() {
  const { set, isLoading } = useTokenSet();
  const rate = useAppSelector(selectExchangeRate);
  const isListed = useCommonFungibleFilter();
  const total = useMemo(() => {
    if (!set || rate === undefined) return undefined;
    return set.items
      .filter(token => token.isMainnet !== false && isListed(token))
      .reduce(
        (sum, token) => sum.plus(inCurrency(token, rate).exchange.balance ?? 0),
        new BigNumber(0),
      );
  }, [set, rate, isListed]);
  return { total, isLoading };
}

/** Asks for the tokens anew, and tells what fails. */
export function useFungiblesReload() {
  const dispatch = useAppDispatch();
  const query = useAppSelector(selectHoldingsQuery);
  return useCallback(
    () => dispatch(initiate({ ...query, refetch: true }, { subscribe: false, forceRefetch: true })),
    [dispatch, query],
  );
}
