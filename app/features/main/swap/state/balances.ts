import { createSelector } from '@reduxjs/toolkit';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { type Currency, type CurrencyAmount, getCurrencyAddress } from 'kits/swap';
import { type BalanceQuery, dexApi } from './dexApi';
import { selectDexToken } from './selectDexToken';

const selectCurrencies = createSelector(
  [
    (state: RootState) => selectDexToken(state, state.dex.tokenIn)?.currency,
    (state: RootState) => selectDexToken(state, state.dex.tokenOut)?.currency,
  ],
  // In the order of their addresses, so that both ways of a pair share one answer.
  (...sides) =>
    sides
      .filter(currency => currency !== undefined)
      .sort((a, b) => (getCurrencyAddress(a) < getCurrencyAddress(b) ? -1 : 1)),
);

/** What the form needs to know of the current account's balances; nothing without tokens. */
export const selectBalanceQuery = createSelector(
  [selectCurrencies, ({ auth }: RootState) => auth.currentAccount?.address],
  (currencies, account): BalanceQuery | undefined => {
    const chainId = currencies[0]?.chainId;
    if (!account || chainId === undefined) return undefined;
    const tokens = currencies.filter(currency => currency.chainId === chainId);
    return { chainId, account, tokens };
  },
);

const selectEntry = createSelector(
  [selectBalanceQuery],
  query => query && dexApi.endpoints.dexBalance.select(query),
);

/** What the account holds of one of the form's two currencies, as far as it has been read. */
export const selectDexBalance = (
  state: RootState,
  currency: Currency | undefined,
): CurrencyAmount | undefined =>
  currency && selectEntry(state)?.(state).data?.[getCurrencyAddress(currency)];

/** Reads them anew. It never rejects. */
export const reloadDexBalance = () => async (dispatch: AppDispatch, getState: () => RootState) => {
  const query = selectBalanceQuery(getState());
  if (!query) return;
  const options = { subscribe: false, forceRefetch: true };
  const { error } = await dispatch(dexApi.endpoints.dexBalance.initiate(query, options));
  if (error) Log.error('Failed to reload the balances', error);
};
