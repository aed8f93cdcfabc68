import { isKnownChain } from 'app/chains/state/readChains';
import { toQueryError } from 'app/core/api/toQueryError';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { ONE_SECOND } from 'app/design-system/time/durations';
import type { RootState } from 'app/shell/store/store';
import type { DexQuote } from 'kits/swap';
import { Dex } from './Dex';
import { dexActions } from './dexSlice';
import { matchesForm, type QuoteQuestion } from './selectQuoteParams';

export const QUOTE_POLLING_INTERVAL = 10 * ONE_SECOND;

export const quotesApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** The providers' quotes for a swap, the best one first. If no quote is chosen yet, this chooses the best one. */
    aggregateQuotes: build.query<DexQuote[], QuoteQuestion>({
      queryFn: async (params, api) => {
        const getState = api.getState as () => RootState;
        try {
          // Custom networks have no providers, and the server must not learn their chain IDs.
          if (params.customNodeUrl || !isKnownChain(params.chainId)) {
            throw new Error('ROUTE_NOT_FOUND');
          }
          const quotes = await Dex.getQuotes(params);
          const best = quotes.find(({ isBestTrade, wrapInfo }) => isBestTrade || wrapInfo);
          if (best && matchesForm(getState(), params) && !getState().dex.currentPairId) {
            api.dispatch(dexActions.setCurrentPairId(best.pairId));
          }
          return { data: quotes };
        } catch (error) {
          Log.error('Error fetching quotes', error);
          if (matchesForm(getState(), params)) api.dispatch(dexActions.setCurrentPairId());
          return { error: toQueryError(error) };
        }
      },
    }),
  }),
});
