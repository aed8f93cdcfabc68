import { createSelector } from '@reduxjs/toolkit';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import type { DexQuote } from 'kits/swap';
import { quotesApi } from './quotesApi';
import { selectQuoteParams } from './selectQuoteParams';

const selectEntry = createSelector(
  [selectQuoteParams],
  params => params && quotesApi.endpoints.aggregateQuotes.select(params),
);

/** The cached response for what the form contains now. */
const readEntry = (state: RootState) => selectEntry(state)?.(state);

/** `undefined` after a failure. The cache still holds the last quotes then, but their prices may have changed. */
export const selectQuotes = (state: RootState): DexQuote[] | undefined => {
  const entry = readEntry(state);
  return entry?.error ? undefined : entry?.data;
};
export const selectAreQuotesBusy = (state: RootState): boolean =>
  readEntry(state)?.isLoading ?? false;
export const selectQuotesError = (state: RootState) => readEntry(state)?.error;

export const selectCurrentQuote = (state: RootState): DexQuote | undefined =>
  selectQuotes(state)?.find(({ pairId }) => pairId === state.dex.currentPairId);

/** Refetches the quotes, and returns whether there are any. Never rejects. */
export const reloadDexQuotes =
  () =>
  async (dispatch: AppDispatch, getState: () => RootState): Promise<boolean> => {
    const params = selectQuoteParams(getState());
    if (!params || getState().dex.handlingQuote) return false;
    const options = { subscribe: false, forceRefetch: true };
    const { isSuccess } = await dispatch(
      quotesApi.endpoints.aggregateQuotes.initiate(params, options),
    );
    return isSuccess;
  };
