import { createSelector } from '@reduxjs/toolkit';
import { selectCurrentCustomNetwork } from 'app/chains/state/selectChains';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { type Currency, type CurrencyAmount, getCurrencyAddress } from 'kits/swap';
import { getCustomNodeUrl } from './customNodeUrl';
import { type BalanceQuery, dexApi } from './dexApi';
import { selectDexToken } from './selectDexToken';

const selectCurrencies = createSelector(
  [
    (state: RootState) => selectDexToken(state, state.dex.tokenIn)?.currency,
    (state: RootState) => selectDexToken(state, state.dex.tokenOut)?.currency,
  ],
  // Sorted by address, so that reversing the pair refetches nothing.
  (...sides) =>
    sides
      .filter(currency => currency !== undefined)
      .sort((a, b) => (getCurrencyAddress(a) < getCurrencyAddress(b) ? -1 : 1)),
);

/**
 * The balance queries of the form's tokens, for the current account. Each token has its own query, so that a slow
 * response for one doesn't delay the other.
 */
export const selectBalanceQueries = createSelector(
  [
    selectCurrencies,
    ({ auth }: RootState) => auth.currentAccount?.address,
    selectCurrentCustomNetwork,
  ],
  (currencies, account, custom): BalanceQuery[] =>
    account
      ? currencies.map(currency => {
          const { chainId } = currency;
          return {
            chainId,
            account,
            tokens: [currency],
            customNodeUrl: getCustomNodeUrl(custom, chainId),
          };
        })
      : [],
);

const selectEntries = createSelector([selectBalanceQueries], queries =>
  queries.map(query => dexApi.endpoints.dexBalance.select(query)),
);

/** The account's balance of one of the form's two tokens. `undefined` until it has been read. */
export function selectDexBalance(
  state: RootState,
  currency: Currency | undefined,
): CurrencyAmount | undefined {
  if (!currency) return undefined;
  const address = getCurrencyAddress(currency);
  const balances = selectEntries(state).map(select => select(state).data?.[address]);
  return balances.find(balance => balance?.currency.chainId === currency.chainId);
}

/** Refetches the balances of the form's tokens. Never rejects. */
export const reloadDexBalance = () => async (dispatch: AppDispatch, getState: () => RootState) => {
  const options = { subscribe: false, forceRefetch: true };
  await Promise.all(
    selectBalanceQueries(getState()).map(async query => {
      const { error } = await dispatch(dexApi.endpoints.dexBalance.initiate(query, options));
      if (error) Log.error('Failed to reload the balances', error);
    }),
  );
};
