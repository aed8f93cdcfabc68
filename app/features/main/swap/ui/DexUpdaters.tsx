import { skipToken } from '@reduxjs/toolkit/query/react';
import { useGetLocationQuery } from 'app/core/api/locationApi';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { memo, useEffect } from 'react';
import { selectBalanceQueries } from '../state/balances';
import { Dex } from '../state/Dex';
import { type BalanceQuery, dexApi } from '../state/dexApi';
import { dexActions } from '../state/dexSlice';
import { reloadNetworkFee } from '../state/networkFee';
import { QUOTE_POLLING_INTERVAL, quotesApi } from '../state/quotesApi';
import { selectQuoteParams } from '../state/selectQuoteParams';
import {
  useDexIndependentField,
  useDexTypingAmount,
  useIsDebouncingAmountInput,
} from './useDexForm';
import { useIsBalanceInsufficient, useIsHandlingQuote, useQuoted } from './useQuotes';

// These components render nothing. They keep the data of the swap screen up to date, even while another screen covers
// it.

const TYPING_PAUSE_MS = 500;

/** Fetches quotes once the user pauses typing, and refetches them regularly, but never during a swap. */
export const DexQuotesUpdater = memo(function DexQuotesUpdater() {
  useCommitTypedAmount();
  const params = useAppSelector(selectQuoteParams);
  const isTyping = useIsDebouncingAmountInput();
  const isSwapping = useIsHandlingQuote();
  quotesApi.endpoints.aggregateQuotes.useQuerySubscription(
    params && !isTyping && !isSwapping ? params : skipToken,
    {
      pollingInterval: QUOTE_POLLING_INTERVAL,
      refetchOnMountOrArgChange: true,
      refetchOnReconnect: true,
      refetchOnFocus: true,
    },
  );
  return null;
});

/** Stores the typed amount once the user pauses. Typing in either of the two amount fields restarts the pause. */
function useCommitTypedAmount(): void {
  const dispatch = useAppDispatch();
  const isTyping = useIsDebouncingAmountInput();
  const amount = useDexTypingAmount();
  const field = useDexIndependentField();
  useEffect(() => {
    if (!isTyping) return;
    const timer = setTimeout(
      () => dispatch(dexActions.setAmount({ field, amount })),
      TYPING_PAUSE_MS,
    );
    return () => clearTimeout(timer);
  }, [dispatch, isTyping, field, amount]);
}

export const DexBalanceUpdater = memo(function DexBalanceUpdater() {
  const [one, other] = useAppSelector(selectBalanceQueries);
  useBalanceSubscription(one);
  useBalanceSubscription(other);
  return null;
});

const ESTIMATE_AFTER_MS = 500;

/** Estimates the network fee of each new quote, and again after a failed swap. */
export const DexNetworkFeeUpdater = memo(function DexNetworkFeeUpdater() {
  const dispatch = useAppDispatch();
  const quoteId = useQuoted(quote => quote.quoteId);
  const isInsufficient = useIsBalanceInsufficient();
  const isSwapping = useIsHandlingQuote();
  useEffect(() => {
    if (!quoteId || isInsufficient || isSwapping) return;
    const timer = setTimeout(() => dispatch(reloadNetworkFee()), ESTIMATE_AFTER_MS);
    return () => clearTimeout(timer);
  }, [dispatch, quoteId, isInsufficient, isSwapping]);
  return null;
});

const UNREAD_BALANCE_AGAIN_MS = 5000;

/** If a balance couldn't be read, it is refetched until it is there. */
function useBalanceSubscription(query: BalanceQuery | undefined): void {
  const { useQueryState, useQuerySubscription } = dexApi.endpoints.dexBalance;
  const { isUnread } = useQueryState(query ?? skipToken, {
    selectFromResult: ({ isError }) => ({ isUnread: isError }),
  });
  useQuerySubscription(query ?? skipToken, {
    pollingInterval: isUnread ? UNREAD_BALANCE_AGAIN_MS : 0,
    refetchOnMountOrArgChange: true,
    refetchOnReconnect: true,
  });
}

/** Sends the user's country with requests for quotes: not every provider serves all countries. */
export function useDexLocation(): void {
  const { data } = useGetLocationQuery(undefined, { refetchOnMountOrArgChange: true });
  const country = data?.country;
  useEffect(() => {
    if (country) Dex.updateConfigs({ requestConfig: { headers: { 'x-region-code': country } } });
  }, [country]);
}
